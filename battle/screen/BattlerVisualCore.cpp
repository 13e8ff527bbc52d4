#include "BattlerVisualCore.h"
#include "Frame.h"
#include "GOHelper.h"
#include "GridPopupRow.h"
#include "L.h"
#include "Label.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "RoomStateRows.h"
#include "Run.h"
#include "SceneObject.h"
#include "Slider.h"
#include "StoredCharaData.h"
#include "Tell.h"
#include "TextureManager.h"
#include "ToastManager.h"
#include "WhileAlive.h"

static const StoredBattlerData *Adventurer()
{
    return Run::CurrentChara ? Run::CurrentChara->CharaBattler.get() : nullptr;
}

void BattlerVisualCore::SetBattler(const Fighter &target)
{
    ClearAllPops();
    Parent = target;
    isGone = false;
    SetVisualInstantly();
    for (const Fighter &fighter :
        {target, target && target->HasOpponent() ? target->Opponent()->shared_from_this() : nullptr})
        Watch(fighter);
}

// What the opponent can observe changes what is shown.
void BattlerVisualCore::Watch(const Fighter &fighter)
{
    watched.removeIf([](const auto &known) { return known.expired(); });
    const auto isIt = [&](const auto &known) { return known.lock() == fighter; };
    if (!fighter || std::any_of(watched.cbegin(), watched.cend(), isIt)) return;
    watched.append(fighter);
    fighter->OnChangeScout.AddListener(WhileAlive(this, [this] { SetNames(); }));
}

// ---- drawing, once a frame

void BattlerVisualCore::SetVisualInstantly() { drawsAll = true; }
void BattlerVisualCore::SetNames() { drawsNames = true; }
void BattlerVisualCore::SetHPVisual() { drawsHP = true; }

void BattlerVisualCore::OnEnable()
{
    StockedPopList.clear();
    drawsAll = true;
}

void BattlerVisualCore::OnUpdate()
{
    Draw();
    PopupWait -= float(Frame::I().GameStep());
    const QList<Popup> waiting = StockedPopList;
    if (StockedPopList.removeIf([](const Popup &popup) { return popup.IsFelt; })) {
        for (const Popup &popup : waiting)
            if (popup.IsFelt) Show(popup);
    } else if (PopupWait <= 0) {
        PopupWait = 0.3f;
        if (!StockedPopList.isEmpty()) Show(StockedPopList.takeFirst());
    }
}

void BattlerVisualCore::Show(const Popup &popup)
{
    PopupWait = 0.3f;
    if (QQuickItem *row = GOHelper::AddLoadedUI(PopupPrefab, PopupTarget))
        if (auto *shown = SceneObject::Get<GridPopupRow>(row)) {
            shown->SetData(popup.Body, popup.Icon);
            if (Parent && !Parent->IsEnemy && Parent->IsDead())
                shown->AutoDelete = 4;  // the last numbers outlast the fight
        }
}

void BattlerVisualCore::Draw()
{
    const bool all = std::exchange(drawsAll, false);
    const bool names = std::exchange(drawsNames, false), hp = std::exchange(drawsHP, false);
    if (Parent && (all || names)) DrawNames();
    if (Parent && (all || hp)) DrawHP();
    if (Parent && (all || names || hp)) {
        DrawNextMove();
        DrawStates();
    }
    if (!all) return;
    DrawExp();
    if (Parent && !Parent->IsEnemy) DrawRoom();
    showsBoss = Parent && Parent->IsBoss;
    emit drawn();
}

// ---- who it is

static const ExMasterData *AnyEnemy()
{
    MasterRows enemies = Masters::GetAll("enemy");
    enemies.removeIf([](const ExMasterData *enemy) { return enemy->Version() < 0; });
    return enemies.isEmpty() ? nullptr : Masters::PickRand(enemies);
}

bool BattlerVisualCore::IsMirage() const
{
    const StoredBattlerData *hero = Adventurer();
    return (Parent->IsEnemy && hero && hero->HasCurse("FSP00066")) || Run::InRoom("RoomMirage");  // Bad Light
}

void BattlerVisualCore::DrawNames()
{
    const bool mirage = IsMirage();
    if (LblName) {
        QString name = Parent->CanSeeName() ? Parent->ByName + " Lv" + QString::number(Parent->Level()) : "????";
        if (const ExMasterData *other = mirage ? AnyEnemy() : nullptr) name = other->DispName();
        LblName->SetText(name);
    }
    if (ImgBattler && !isGone) TextureManager::SetImage(ImgBattler, GetCurrentBattlerImage(mirage), Qt::white);
    SceneObject::SetActive(ImgEffectPetrify, Parent->PVal("Petrify") >= 100);
}

QString BattlerVisualCore::GetCurrentBattlerImage(bool mirage) const
{
    if (!Parent) return "";
    if (!Parent->CanSeeImage()) return "Hidden";
    if (const ExMasterData *other = mirage ? AnyEnemy() : nullptr) return other->DispImage();
    for (auto state = Parent->CurrentParamList.crbegin(); state != Parent->CurrentParamList.crend(); ++state)
        if (const ExMasterData *effect = (*state)->ThisEffect(); effect && !effect->MiscIcon().isEmpty())
            return effect->MiscIcon();
    return Parent->DispImage;
}

void BattlerVisualCore::DrawNextMove()
{
    const bool observed = Parent->IsEnemy && Parent->OpponentHas("Observation");
    SceneObject::SetActive(GOSkill, observed);
    if (!observed || !LblSkill) return;
    if (IsMirage()) {
        MasterRows skills = Masters::GetAll("skill");
        skills.removeIf([](const ExMasterData *skill) { return !skill->UseForUser(); });
        if (!skills.isEmpty()) return LblSkill->SetText(Masters::PickRand(skills)->ObsName());
    }
    const auto next = Parent->ForeseenSkill();
    LblSkill->SetText(next && next->ThisSkill() ? next->ObsName() : L::S("MasterShortName-SK999999"));
}

// ---- how it is

static void Fill(Slider *bar, double from, double to, double value)
{
    if (!bar) return;
    bar->SetMin(from);
    bar->SetMax(to);
    bar->SetValue(value);
}

void BattlerVisualCore::DrawHP()
{
    Fill(SliderHP, 0, Parent->MaxHP(), Parent->HP());
    Fill(SliderPetrify, 0, 100, Parent->PVal("Petrify"));
    SceneObject::SetActive(GOReflect, Parent->GetReflectDamage() > 0);
    SceneObject::SetActive(GOPNeedle, Parent->HasP("Poisonedneedle"));
    SceneObject::SetActive(GOEvileye, Parent->HasP("Evileye"));
    SceneObject::SetActive(GOPursuit, Parent->HasP("Pursuit"));
    SceneObject::SetActive(GOShield, Parent->Shield() > 0);
    SceneObject::SetActive(GOBarrier, Parent->Barrier() > 0);
    if (LblHP) LblHP->SetText(Parent->CanSeeHPLabel() ? Parent->VisualHP() : Parent->VisualHPHidden());
    SceneObject::SetActive(GOFallen, Parent->IsDead());
    if (GOFallen && Parent->IsDead()) SceneObject::SetActive(GOEnemySkill, false);  // in whose place it stands
    if (LblFallen) LblFallen->SetText(L::C(L::S("NM-DeathCause"), ": ", Parent->SlayerCauseName));
}

// Shield and barrier stand beside the hit points.
static QString AmountOf(const StoredBattlerData &fighter, const QString &key)
{
    if (key == "Shield" || key == "Barrier") return "";
    const double amount = key == "Reflect" ? fighter.GetReflectDamage() : fighter.PVal(ParamKey(key));
    return ' ' + TextFormat::Number(amount);
}

void BattlerVisualCore::OnClickMarks()
{
    const std::pair<QQuickItem *, const char *> marks[] = {{GOShield, "Shield"}, {GOBarrier, "Barrier"},
        {GOReflect, "Reflect"}, {GOEvileye, "Evileye"}, {GOPursuit, "Pursuit"}, {GOPNeedle, "Poisonedneedle"}};
    QStringList told;
    for (const auto &[mark, key] : marks)
        if (const ExMasterData *effect = MasterQuery::GetParamByKey(key); effect && SceneObject::IsActive(mark))
            told.append(L::CL(effect->DispName(), "FB0") + AmountOf(*Parent, key) + '\n' + effect->DispDesc());
    if (!told.isEmpty()) TellText(told.join("\n\n"));
}

void BattlerVisualCore::DrawStates()
{
    qsizetype shown = 0, more = 0;
    for (auto state = Parent->TempParamList.crbegin(); state != Parent->TempParamList.crend(); ++state) {
        const ExMasterData *effect = (*state)->ThisEffect();
        if (!effect || !effect->IsVisible()) continue;
        if (shown >= States.size()) ++more;
        else if (StateMark *mark = States[shown++])
            mark->SetState(**state, !Parent->IsEnemy && Parent->IsOverAtNextAct(**state));
    }
    for (; shown < States.size(); ++shown)
        if (States[shown]) SceneObject::SetActive(States[shown]->Object(), false);
    if (LblMoreStates) LblMoreStates->SetText(more > 0 ? "+" + QString::number(more) : "");
}

void BattlerVisualCore::DrawExp()
{
    const StoredBattlerData *hero = Adventurer();
    if (!LblExp || !hero) return;
    LblExp->SetText("Exp " + TextFormat::Number(hero->NeedExpRate(), "0.00%"));
    Fill(SliderExp, hero->NeedExpPrev(), hero->NeedExpNext(), hero->Exp());
}

// ---- where it is

static StoredRoomData *Room() { return Run::CurrentChara ? Run::CurrentChara->CurrentRoom.get() : nullptr; }

void BattlerVisualCore::DrawRoom()
{
    const StoredRoomData *room = Room();
    const MasterRows states = room ? room->ThisRoomStateList() : MasterRows();
    for (qsizetype i = 0; i < ThisRoomState.size(); ++i) {
        if (!ThisRoomState[i]) continue;
        SceneObject::SetActive(ThisRoomState[i]->Object(), i < states.size());
        if (i < states.size()) ThisRoomState[i]->SetRoomState(states[i]);
    }
    if (RoomColorIcon) RoomColorIcon->SetColor(MasterQuery::GetRoomPointColor(room ? room->RoomColor : 0));
    miasmaName = room && room->RoomColor > 0 ? L::S("NM-RoomColor-" + QString::number(room->RoomColor)) : "";
    const auto &theme = Run::CurrentChara ? Run::CurrentChara->CurrentFloorTheme : nullptr;
    const ExMasterData *row = theme ? theme->ThisMaster() : nullptr;
    SceneObject::SetActive(RoomThemeIcon, row);
    if (RoomThemeIcon && row) RoomThemeIcon->SetColor("#" + row->EffectTextColor());
}

void BattlerVisualCore::OnClickRoomState(int num)
{
    const StoredRoomData *room = Room();
    const MasterRows states = room ? room->ThisRoomStateList() : MasterRows();
    if (states.isEmpty()) return DebugHelper::W("[BattlerVisualCore.OnClickRoomState] failed to load rs!");
    const ExMasterData *state = num == 0 ? states.first() : states.last();
    TellText(L::F("<color=#FB0>{0}</color>\n{1}", state->DispName(), RoomStateRows::Desc(*state)));
}

void BattlerVisualCore::OnClickRoomColor()
{
    const StoredRoomData *room = Room();
    if (room && room->RoomColor > 0)
        ToastManager::AddBody(L::S("TEXT_BODY_ROOM_COLOR_DESC_" + QString::number(room->RoomColor)));
}
