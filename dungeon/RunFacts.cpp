#include "RunFacts.h"
#include "ControllerMainv3.h"
#include "L.h"
#include "Masters.h"
#include "PlayedChara.h"
#include "UserData.h"

static bool IsRunning() { return Run::CurrentChara && Run::CurrentChara->CharaBattler; }

static QString Giver()
{
    switch (Chara().CurrentRoom ? Chara().NewRecentRoomEventType() : 0) {
    case Run::ROOM_EVENT_TYPE_CAPTURE: return QStringLiteral("figure_captive");
    case Run::ROOM_EVENT_TYPE_STEELEYES: return {};  // learnt by watching
    default: return QStringLiteral("figure_remains");
    }
}

void RunFacts::OnUpdate()
{
    if (!IsRunning()) return;
    const ControllerMainv3 *steps = ControllerMainv3::Instance();
    const bool isFading = steps && steps->IsIn("BattleEnd");  // a slain boss, still in the light of its floor
    const std::tuple now(isFading ? floor : int(Chara().CurrentFloor), std::max(0.0, Player().HP()), Player().MaxHP(),
        Chara().ExistsSpreadCurse(), Giver());
    auto known = std::tie(floor, health, maxHealth, burdened, giver);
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
    if (IsHonoured()) return Player().SlayerCauseName;
    QStringList lines;
    if (!Player().SlayerName.isEmpty()) lines.append(L::S("LB-End-SlainBy", Player().SlayerName));
    if (!Player().SlayerCauseName.isEmpty()) lines.append(L::S("NM-DeathCause") + ": " + Player().SlayerCauseName);
    return lines.join('\n');
}

bool RunFacts::IsHonoured() { return IsRunning() && Player().SlayerCauseName == L::S("WORD_HALL_OF_FAME"); }
