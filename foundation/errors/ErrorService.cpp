#include "ErrorService.h"
#include "StringHelper.h"

QString ErrorService::GetJsonHistory() const { return StringHelper::ToJson(errorHistory); }
