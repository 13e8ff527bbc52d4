#include "ErrorManager.h"
#include "Masters.h"
#include "S.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include "WebHelper.h"

// One that fails leaves its reason in its place and never stops the others.
static void Attach(const QString &name, const std::function<QString()> &content)
{
    QString text;
    try {
        text = content();
    } catch (const std::exception &failure) {
        text = "Failed to compress(" + name + ") " + failure.what();
    }
    WebHelper::SetReportAttachment(name, S::DoZipBytes(text));
}

static QString WithoutPassword(const StoredUserData2 &profile)
{
    const auto copy = Json::DeepCopy(profile);
    copy->UserPS = "";
    return S::ToJson(*copy);
}

void WebHelper::AttachCommonFilesForReport()
{
    if (const auto profile = UserData::ThisData()) Attach("userdata", [&] { return WithoutPassword(*profile); });
    Attach("masters", Masters::GetJsonLoadedMastersNum);
    Attach("errors", [] { return ErrorManager::S()->GetJsonHistory(); });
}
