/*
 * Creates posts of the older form and turns them to and from JSON.
 */
#include "ChatData.h"
#include "DateHelper.h"
#include "ServerTimeManager.h"
#include "S.h"

DESCRIBE(ChatData, FIELDS(byname, image, body, uid, timestamp))

ChatData ChatData::NewInstance(const QString &uid, const QString &byname, const QString &image, const QString &body)
{
    // Follows the order of the fields, where uid is fourth, not that of the parameters. The factor
    // turns seconds into milliseconds.
    return {byname, image, body, uid, double(DateHelper::Tick(ServerTimeManager::Now())) * 1000};
}

ChatData ChatData::FromJson(const QString &json) { return S::FromJson<ChatData>(json); }
QString ChatData::ToJson() const { return S::ToJson(*this); }
