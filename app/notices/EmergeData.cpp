/*
 * Keeps the single notice and answers whether it is due and what to show. OpenDialog doesn't look
 * at the window itself; callers ask IsEnable first.
 */
#include "EmergeData.h"
#include "DateHelper.h"
#include "DeployManager.h"
#include "ServerTimeManager.h"
#include "Tell.h"
#include "WebHelper.h"

EmergeData &EmergeData::I()
{
    static EmergeData notice;
    return notice;
}

bool EmergeData::IsEnable() const
{
    // An end that can't be parsed yields no time, and the notice then counts as not due.
    const auto from = ServerTimeManager::TryParse(EnableFrom), to = ServerTimeManager::TryParse(EnableTo);
    return from && to && DateHelper::InSpan(*from, *to);
}

QString EmergeData::ThisBody() const { return DeployManager::IsJp() ? BodyJp : BodyEn; }
QString EmergeData::ThisURL() const { return DeployManager::IsJp() ? URLJp : URLEn; }

// With one's own text empty, the two together are the other one.
QString EmergeData::AnyBody() const { return ThisBody().isEmpty() ? BodyJp + BodyEn : ThisBody(); }

void EmergeData::OpenDialog() const
{
    // Text and link fall back separately, so one language's text may come with the other's link.
    const QString url = ThisURL().isEmpty() ? URLJp + URLEn : ThisURL();
    if (url.isEmpty()) return TellText(AnyBody());
    ConfirmManager::OpenDialog(AnyBody(), L::S("WORD_OPEN_URL"), L::S("WORD_CLOSE"), [url](bool opens) {
        if (opens) WebHelper::OpenURL(url);
    });
}

void EmergeData::_SetLastUpdated() { LastUpdated = ServerTimeManager::Now().ToText("u"); }
