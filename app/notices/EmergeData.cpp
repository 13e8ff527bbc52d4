#include "EmergeData.h"
#include "ConfirmManager.h"
#include "DateHelper.h"
#include "DeployManager.h"
#include "L.h"
#include "ServerTimeManager.h"
#include "WebHelper.h"

EmergeData &EmergeData::I()
{
    static EmergeData notice;
    return notice;
}

bool EmergeData::IsEnable() const
{
    const auto from = ServerTimeManager::TryParse(EnableFrom), to = ServerTimeManager::TryParse(EnableTo);
    return from && to && DateHelper::InSpan(*from, *to);
}

QString EmergeData::ThisBody() const { return DeployManager::IsJp() ? BodyJp : BodyEn; }
QString EmergeData::ThisURL() const { return DeployManager::IsJp() ? URLJp : URLEn; }

void EmergeData::OpenDialog() const
{
    ConfirmManager::OpenDialog(ThisBody(), L::S("WORD_OPEN_URL"), L::S("WORD_CLOSE"), [url = ThisURL()](bool opens) {
        if (opens) WebHelper::OpenURL(url);
    });
}

void EmergeData::_SetLastUpdated() { LastUpdated = ServerTimeManager::Now().ToText("u"); }
