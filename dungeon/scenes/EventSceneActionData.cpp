#include "EventSceneActionData.h"
#include "Json.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "ServerTimeManager.h"

QList<EventSceneActionData> EventSceneActionData::ReadList(const QString &json)
{
    const JsonDocument document(json.toUtf8());
    const JsonValue list = document.Root();
    if (!list.IsArray()) throw JsonError("This is no list of actions: " + json.toStdString());
    QList<EventSceneActionData> actions;
    for (int i = 0; i < list.Size(); ++i) {
        const JsonValue members = list.At(i);
        EventSceneActionData action;
        for (int member = 0; member < members.Size(); ++member) {
            const QString key = members.KeyAt(member);
            action[key] = members.Member(qPrintable(key)).Text();
        }
        actions.append(action);
    }
    return actions;
}

QString EventSceneActionData::Body(const QString &key) const
{
    const auto found = find(key);
    return found == end() ? "" : found->second;
}

double EventSceneActionData::Val(const QString &key) const { return Body(key).toDouble(); }
DateTime EventSceneActionData::Date(const QString &key) const
{
    return ServerTimeManager::TryParse(Body(key)).value_or(DateTime());
}
ExMasterData *EventSceneActionData::ThisMaster() const { return Masters::GetByID(MID()); }
ExMasterData *EventSceneActionData::ThisParam() const { return MasterQuery::GetParamByKey(MID()); }
