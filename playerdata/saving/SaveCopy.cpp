#include "SaveCopy.h"
#include "StoredUserData2.h"

namespace {
struct SaveHead : StoredUserData2 { RECORD };
DESCRIBE(SaveHead, FIELDS(FreeVals, LastSavedAt))
}

SaveCopy::SaveCopy(const QByteArray &json) : text(json)
{
    if (JsonReader(json).Next() != JsonReader::Object) throw JsonError("this is no save");
    auto read = std::make_shared<SaveHead>();
    Json::ReadInto(json, *read);
    head = read;
}

const SaveCopy::Profile &SaveCopy::Data() const
{
    if (!data && head) data = Fresh();
    return data;
}

SaveCopy::Profile SaveCopy::Fresh() const
{
    auto made = std::make_shared<StoredUserData2>();
    Json::ReadInto(Text(), *made);
    return made;
}

QByteArray SaveCopy::Text() const { return data ? Json::Write(*data) : text; }
