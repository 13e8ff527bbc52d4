/*
 * Keeps the operators' settings as texts by key and converts them when they are read. The
 * constructor loads the copy that an earlier run left; Init asks the service, and AfterFetch
 * passes the answer through Parse to Set, which replaces the values and writes the copy. The typed
 * getters look keys up through Find and fall back to the caller's default.
 */
#include "BWRemoteConfigService.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "NumberEx.h"
#include "SaveFiles.h"

static constexpr auto File = "remote-settings";
static constexpr auto Page = "settings";  // under which the service keeps them

static OrderedMap<QString> Parse(const QByteArray &text)
{
    const JsonDocument document(text);
    // Valid JSON of another kind, such as a list, is refused as well, before any known value is
    // replaced.
    if (!document.Root().IsObject()) throw JsonError("remote settings are no JSON object");
    OrderedMap<QString> values;
    Json::ReadFrom(document.Root(), values);
    return values;
}

BWRemoteConfigService::BWRemoteConfigService()
{
    try {
        const QByteArray stored = SaveFiles::Read(File, Page);
        if (!stored.isEmpty()) values = Parse(stored);
    } catch (const std::exception &failure) {  // no loss: the defaults hold until the next answer
        DebugHelper::W(failure.what());
        // A copy that can't be read would fail again at the next start; the next Set writes a new
        // one.
        SaveFiles::DeleteFile(File);
    }
}

void BWRemoteConfigService::Init(const std::function<void()> &OnEnd)
{
    DebugHelper::L("Start to connect RemoteConfig!");
    DUVManager::S()->GetURLContent(
        Page,
        [this, OnEnd](const QString &text) {
            // A JsonError is caught inside, so OnEnd follows a broken answer too.
            AfterFetch(text);
            if (OnEnd) OnEnd();
        },
        [OnEnd] {
            DebugHelper::W("No answer from RemoteConfig.");
            if (OnEnd) OnEnd();
        });
}

void BWRemoteConfigService::AfterFetch(const QString &text)
{
    try {
        Set(Parse(text.toUtf8()));
    } catch (const JsonError &failure) {  // the settings known so far hold
        return DebugHelper::W(failure.what());
    }
    isReady = true;
    DebugHelper::L("Success to connect RemoteConfig! :Remote.Success");
    // Comes last, so that listeners already find the new values and IsReady() true.
    Fetched.Invoke();
}

void BWRemoteConfigService::Set(const OrderedMap<QString> &newValues)
{
    // Nothing is merged: a key that the new answer lacks is gone, and its readers get their
    // defaults again.
    values = newValues;
    SaveFiles::Write(File, Page, Json::Write(values));
}

const QString *BWRemoteConfigService::Find(const QString &key) const
{
    const auto found = values.find(key);
    // Points into values, so it must not be kept beyond the next Set.
    return found == values.end() ? nullptr : &found->second;
}

QString BWRemoteConfigService::GetString(const QString &key, const QString &absent) const
{
    const QString *text = Find(key);
    return text ? *text : absent;
}

double BWRemoteConfigService::GetDouble(const QString &key, double absent) const
{
    double value = 0;
    const QString *text = Find(key);
    // The detour through float cuts the value to single precision: "0.1" gives about 0.1000000015.
    return text && NumberEx::TrySafeDoubleParse(*text, value) ? double(float(value)) : absent;
}

int BWRemoteConfigService::GetInt(const QString &key, int absent) const
{
    int value = 0;
    const QString *text = Find(key);
    return text && NumberEx::TrySafeIntParse(*text, value) ? value : absent;
}

bool BWRemoteConfigService::GetBool(const QString &key, bool absent) const
{
    const QString *text = Find(key);
    // The default serves absent keys only; a text such as "yes", or an empty one, reads as false.
    return text ? text->compare("true", Qt::CaseInsensitive) == 0 || *text == "1" : absent;
}

DateTime BWRemoteConfigService::GetDate(const QString &key, const DateTime &absent) const
{
    const QString *text = Find(key);
    return text ? DateTime::Parse(*text).value_or(absent) : absent;
}
