#include "DiscountNote.h"
#include "ExMasterData.h"
#include "L.h"
#include "ServerTimeManager.h"

// The discounts of a weekday have no date of their own.
static DateTime EndOf(const ExMasterData &discount)
{
    for (const ExMasterData *row : std::initializer_list<const ExMasterData *>{&discount, discount.EnableSpan()})
        if (const auto end = row ? DateTime::Parse(row->SpanTo()) : std::nullopt) return *end;
    return ServerTimeManager::ThisDayChangingTime();
}

QString DiscountNote(const ExMasterData *discount)
{
    if (!discount) return "";
    return L::S("TEXT_DESC_LAB_DISCOUNT_DETAIL", EndOf(*discount).ToText("M/dd HH:mm"), discount->RewardMasterID());
}
