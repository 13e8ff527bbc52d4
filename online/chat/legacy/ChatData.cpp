#include "ChatData.h"
#include "DateHelper.h"
#include "ServerTimeManager.h"
#include "StringHelper.h"

DESCRIBE(ChatData, FIELDS(byname, image, body, uid, timestamp))

ChatData ChatData::NewInstance(const QString &uid, const QString &byname, const QString &image, const QString &body)
{
    return {byname, image, body, uid, double(DateHelper::Tick(ServerTimeManager::Now())) * 1000};
}

ChatData ChatData::FromJson(const QString &json) { return StringHelper::FromJson<ChatData>(json); }
QString ChatData::ToJson() const { return StringHelper::ToJson(*this); }
