#include "RunFacts.h"
#include "L.h"
#include "Masters.h"
#include "PlayedChara.h"
#include "UserData.h"

static bool IsRunning() { return Run::CurrentChara && Run::CurrentChara->CharaBattler; }

void RunFacts::OnUpdate()
{
    if (!IsRunning()) return;
    const int event = Chara().CurrentRoom ? Chara().NewRecentRoomEventType() : 0;
    const bool isLiving = event == Run::ROOM_EVENT_TYPE_CAPTURE || event == Run::ROOM_EVENT_TYPE_STEELEYES;
    const std::tuple now(int(Chara().CurrentFloor), std::max(0.0, Player().HP()), Player().MaxHP(),
        Chara().ExistsSpreadCurse(), !isLiving);
    auto known = std::tie(floor, health, maxHealth, burdened, atCorpse);
    if (known == now) return;
    known = now;
    emit changed();
}

double RunFacts::RevivalPrice() { return UserData::NumFreeRebirthPoss() > 0 ? 0 : Masters::Values.ReviveGSCost; }

QString RunFacts::Figure(const QString &statistic) const
{
    return L::F("{0:N0}", IsRunning() && Chara().Statistic ? Chara().Statistic->GetValue(statistic) : 0);
}

QString RunFacts::Fate() const
{
    if (!IsRunning()) return "";
    QStringList lines;
    if (!Player().SlayerName.isEmpty()) lines.append(L::S("LB-End-SlainBy", Player().SlayerName));
    if (!Player().SlayerCauseName.isEmpty()) lines.append(L::S("NM-DeathCause") + ": " + Player().SlayerCauseName);
    return lines.join('\n');
}
