#include "Currency.h"

DESCRIBE(Currency, BASE(NumberSet), FIELDS(paid, moved))
DESCRIBE(CurrencyMoveHistoryData, FIELDS(currencyKey, Var, After))
