/*
 * Turns save texts into records as late as possible. A copy starts as its text and a head of three
 * members; Data and Fresh parse the whole when asked. Once Data has made a record, that one
 * counts: Head and Text use it instead of what was read.
 */
#include "SaveCopy.h"
#include "StoredUserData2.h"

namespace {
struct SaveHead : StoredUserData2 {
    RECORD
};
DESCRIBE(SaveHead, FIELDS(UserID, FreeVals, LastSavedAt))
}

template<class T>
static std::shared_ptr<T> Read(const QByteArray &json, qsizetype mayLack = std::numeric_limits<qsizetype>::max())
{
    if (JsonReader(json).Next() != JsonReader::Object) throw JsonError("this is no save");
    auto read = std::make_shared<T>();
    Json::ReadInto(json, *read, mayLack);
    return read;
}

SaveCopy::SaveCopy(const QByteArray &json) : text(json), head(Read<SaveHead>(json)) {}

SaveCopy SaveCopy::Likely(const QByteArray &json)
{
    const auto whole = Read<StoredUserData2>(json);
    SaveCopy copy;
    copy.text = json;
    copy.head = std::make_shared<StoredUserData2>();
    copy.head->UserID = whole->UserID;
    copy.head->FreeVals = whole->FreeVals;
    copy.head->LastSavedAt = whole->LastSavedAt;
    // Copies of this object share the outer pointer, so the first Fresh on any of them takes the
    // record and the others parse the text.
    copy.ready = std::make_shared<Profile>(whole);
    return copy;
}

SaveCopy SaveCopy::FromElsewhere(const QByteArray &json)
{
    SaveCopy copy;
    copy.text = json;
    // Everything is parsed here just for the check; all but three members are dropped at the end.
    copy.head = Read<StoredUserData2>(json, JsonReader::MostLacking);
    StoredUserData2 whole = std::move(*copy.head);  // goes again, but for these
    copy.head->UserID = whole.UserID;
    copy.head->FreeVals = whole.FreeVals;
    copy.head->LastSavedAt = whole.LastSavedAt;
    return copy;
}

const SaveCopy::Profile &SaveCopy::Data() const
{
    // Without a head there is no text to parse, so an empty copy gives null.
    if (!data && head) data = Fresh();
    return data;
}

SaveCopy::Profile SaveCopy::Fresh() const
{
    if (ready && *ready) return std::exchange(*ready, nullptr);
    return Read<StoredUserData2>(Text());
}

// Callers can change the record through Data, so the text read at first may be out of date.
QByteArray SaveCopy::Text() const { return data ? Json::Write(*data) : text; }
