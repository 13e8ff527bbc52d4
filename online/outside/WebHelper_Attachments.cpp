/*
 * Collects the standard attachments of a problem report: the profile, the current run, the saves
 * read at the start, the masters and the errors. Each content is made by a callback inside Attach,
 * which zips the text and hands it to SetReportAttachment. A report must have been published
 * before, or all of it is dropped.
 */
#include "ErrorManager.h"
#include "Masters.h"
#include "Run.h"
#include "S.h"
#include "StoredUserData2.h"
#include "UDL.h"
#include "UserData.h"
#include "WebHelper.h"

// One that fails leaves its reason in its place and never stops the others.
static void Attach(const QString &name, const char *what, const std::function<QString()> &content)
{
    QString text;
    try {
        text = content();
    } catch (const std::exception &failure) {
        text = QString("Failed to compress(%1) ").arg(what) + QString::fromUtf8(failure.what());
    }
    // Reached after a failure too, so the reason is zipped and named just like the content it
    // replaces.
    WebHelper::SetReportAttachment(name, S::DoZipBytes(text));
}

static QString WithoutPassword(const SaveCopy &save)
{
    const auto copy = save.Fresh();
    // Has to happen before ToJson, which would otherwise write the password into the report.
    copy->UserPS = "";
    return S::ToJson(*copy);
}

// What the loader read at the start: errors by place, and the copies that competed.
static void AttachLoaded()
{
    const auto *loader = UDL::Instance();
    if (!loader || loader->LoadedDataInCurrentSession.empty()) return;
    if (!loader->LoadingErrors.empty())
        WebHelper::SetReportAttachment("udl-error", S::DoZipBytes(S::ToJson(loader->LoadingErrors)));
    // Keys containing "BKU" or "NEW" are left out. Attach calls the lambda before it returns, so
    // capturing the loop's copy by reference is enough.
    for (const auto &[key, copy] : loader->LoadedDataInCurrentSession)
        if (!key.contains("BKU") && !key.contains("NEW"))
            Attach("loaded-" + key, "SaveSession", [&] { return WithoutPassword(copy); });
}

void WebHelper::AttachCommonFilesForReport()
{
    if (const auto profile = UserData::ThisData())
        Attach("userdata", "userdata", [&] { return WithoutPassword(SaveCopy(profile)); });
    if (const auto chara = Run::CurrentChara) Attach("charadata", "charadata", [&] { return chara->StoredJson(); });
    AttachLoaded();
    Attach("masters", "masters", Masters::GetJsonLoadedMastersNum);
    Attach("errors", "errors", [] { return ErrorManager::S()->GetJsonHistory(); });
}
