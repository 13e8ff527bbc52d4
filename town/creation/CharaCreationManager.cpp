#include "CharaCreationManager.h"
#include "AsyncManager.h"
#include "BrackwellCommonException.h"
#include "BrackwellInitializer.h"
#include "CommonItemDetailDialog.h"
#include "ControllerTown.h"
#include "CreationChoice.h"
#include "DateHelper.h"
#include "DeployManager.h"
#include "L.h"
#include "Label.h"
#include "LblHeaderSoulstone.h"
#include "LoadingManager.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "Run.h"
#include "S.h"
#include "ServerTimeManager.h"
#include "StoredCharaData.h"
#include "StoredContractData.h"
#include "StoredJailData.h"
#include "StoredPresetData.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "TextField.h"
#include "UserData.h"
#include "WhileAlive.h"

// ---- opening and leaving

void CharaCreationManager::SetInit()
{
    try {
        Fill();
    } catch (const std::exception &failure) {
        if (ControllerTown *town = ControllerTown::Instance()) town->CloseAnyMenu();
        DeployManager::OpenErrorDialog("TWN-ADV-011", L::S("DC-Err-InnerErrorSimple"), nullptr);
        DebugHelper::W(failure.what());
    }
}

static const ExMasterData *FirstJob()
{
    const ExMasterData *last = Masters::GetByID(UserData::PossKey("LastJob"));
    if (last && last->MasterType == "job") return last;
    for (const ExMasterData *job : Masters::GetAll("job"))
        if (UserData::HasJob(job->ID)) return job;
    return nullptr;
}

void CharaCreationManager::Fill()
{
    submitted = false;
    Run::CurrentChara.reset();
    if (UserData::FreeVal("KilledProphet") > 0) UserData::AddDungeonCleared("DG000000");
    if (UserData::FreeVal("OpenedHell") > 0) UserData::AddDungeonCleared("DG000001");
    const Bonus next = UserData::GetNextBonus();
    LblNextBonus->SetText(next ? next->VisualStateName() : "");
    AvailableDungeons = MasterQuery::GetAvailableDungeons();
    if (BrackwellInitializer::ForceErrorCode == "CCM.Init") throw BrackwellCommonException("Force Quit in SetInit()");
    DungeonRow->SetOffered(AvailableDungeons.size() > 1);
    BonusRow->SetOffered(!UserData::ThisData()->StockedBonus.isEmpty());

    DefaultCharaName = Run::GetRandomDefaultName();
    const QString lastName = UserData::PossKey("LastName");
    IPFName->SetText(lastName.isEmpty() ? DefaultCharaName : lastName);

    for (ExMasterData *job : MasterQuery::SelectableJobs()) job->SetCell("SelBody", SelectingJobBody(job));
    SetCurrentJob(FirstJob(), false);
    ShowJob();
    SetSelectableLists();
    SetJobSkinList();
    SetJobPreset();  // here the remembered skin wins over the equipped one
    SetFirstDungeon();
    CalcPayingStones();
    LoadingManager::CloseLoading();

    if (!DeployManager::IsAutoTest()) return;
    AsyncManager::AddDelayedAction(0.3, WhileAlive(this, [this] { ConfirmByItself(); }));
}

void CharaCreationManager::SetSelectableLists()
{
    const StoredUserData2 &save = *UserData::ThisData();
    SelectableFoodList = save.Contracts;
    std::ranges::stable_sort(
        SelectableFoodList, [](const auto &a, const auto &b) { return S::CompareNames(a->ByName, b->ByName) < 0; });
    SelectableFoodList.prepend({});

    SelectableBonusList = save.StockedBonus;
    std::ranges::stable_sort(SelectableBonusList, {},
        [](const Bonus &bonus) { return bonus->ThisEffect() ? bonus->ThisEffect()->Order() : 0; });
    SelectableBonusList.prepend({});

    SelectableAmuletList.clear();
    for (Row skill : Masters::GetAll("skill"))
        if (UserData::HasAmulet(skill->ID)) SelectableAmuletList.append(skill);
    std::ranges::stable_sort(
        SelectableAmuletList, [](Row a, Row b) { return S::CompareNames(a->DispName(), b->DispName()) < 0; });
    SelectableAmuletList.prepend(nullptr);

    SelectableConsumableList = {nullptr};
    for (Row consumable : MasterQuery::GetAvailableConsumableList(-1)) SelectableConsumableList.append(consumable);
}

void CharaCreationManager::OnDisable()
{
    UserData::ResetTempPayingSoulstone();
    LblHeaderSoulstone::SetValues();
    OnCloseAllSelector();
}

void CharaCreationManager::Ask(const QString &question, const Action &OnYes, const char *yes)
{
    AskFirst(question, L::S(yes), WhileAlive(this, [this, OnYes] {
        if (!submitted) OnYes();
    }));
}

// ---- the job, or a corpse

void CharaCreationManager::SetCurrentJob(Row job, bool refresh)
{
    if (!job)
        job = Masters::GetByCond(
            "job", [](Row row) { return UserData::HasJob(row->ID); }, true)
                  .value(0);
    if (!job) throw BrackwellCommonException("The player has no job");
    const QString body = job->GetString("SelBody");
    LblJob->SetText(body.isEmpty() ? SelectingJobBody(job) : body);
    CurrentJob = job;
    CurrentJail.reset();
    if (refresh) ChangeCurrentJob();
}

void CharaCreationManager::SetCurrentJob(const Corpse &jail)
{
    LblJob->SetText(jail->ByName);
    CurrentJob = nullptr;
    CurrentJail = jail;
    ChangeCurrentJob();
}

void CharaCreationManager::SetCurrentJobRandom()
{
    MasterRows jobs = MasterQuery::SelectableJobs();
    jobs.removeIf([](Row job) { return !UserData::HasJob(job->ID); });
    if (Row job = MasterQuery::GetRandomPick(jobs)) SetCurrentJob(job, true);
}

void CharaCreationManager::ChangeCurrentJob()
{
    ShowJob();
    CurrentFood.reset();
    CurrentAmulet = CurrentConsumable = nullptr;
    CurrentBonus.reset();
    SetJobPreset();
    SetJobSkinList();  // here the equipped skin wins over the remembered one
    ShowChoices();
}

void CharaCreationManager::ShowJob()
{
    Row job = CurrentJob ? CurrentJob : CurrentJail->JobID.ThisMaster();
    LblJobName->SetText(CurrentJob ? CurrentJob->DispName() : CurrentJail->ByName);
    LblJobDesc->SetText(job ? job->DispDesc() : "");
    SceneObject::SetActive(GOMission, CurrentJob && UserData::HasMissionForMaster(CurrentJob->ID));
    SceneObject::SetActive(GOName, CurrentJob);  // a corpse keeps its own
    SetVisualBrassKey();
}

void CharaCreationManager::SetJobPreset()
{
    if (!CurrentJob) return;
    const auto &presets = UserData::ThisData()->JobPreset;
    const auto found = presets.find(CurrentJob->ID);
    const StoredPresetData *preset = found == presets.end() ? nullptr : found->second.get();
    CurrentFood = preset ? preset->ThisFood() : nullptr;
    CurrentAmulet = preset ? preset->ThisAmulet() : nullptr;
    CurrentConsumable = preset ? preset->ThisConsumable() : nullptr;
    CurrentBonus.reset();
    if (preset) CurrentJobSkin = preset->ThisSkin();
    SetJobVisual();
    ShowChoices();
}

QString CharaCreationManager::SelectingJobBody(Row job) const
{
    QString body = job->DispName();
    if (!UserData::HasJob(job->ID))
        body.prepend(L::CLZ(L::S("TEXT_EVENT_ADD_PAYING", job->CurrentPrice()), "F00", 14) + ' ');
    if (const int parts = UserData::GetRemodelNum(job); parts > 0) body += L::CL(L::C("+", parts), "0F0");
    const auto mastered = [job](
                              Row dungeon) { return UserData::GetAnalyticsJobCleared(job->ID, dungeon->ID + "-100F"); };
    return std::ranges::all_of(AvailableDungeons, mastered) ? body + L::CL(" ★", "FB0") : body;
}

// ---- what is taken along

QString CharaCreationManager::PriceOf(Row row)
{
    return row->CurrentPrice() > 0 ? L::S("TEXT_EVENT_ADD_PAYING", row->CurrentPrice()) : "";
}

QString CharaCreationManager::WithPrice(Row row) { return (row->DispName() + ' ' + PriceOf(row)).trimmed(); }

QString CharaCreationManager::BonusBody(const StoredStateData &bonus)
{
    return L::C(bonus.VisualStateName(), " 1/", bonus.LastTurn);
}

void CharaCreationManager::ShowChoice(CreationChoice *row, const QString &text, const QString &icon)
{
    row->Show(text, icon);
    CalcPayingStones();
    OnCloseAllSelector();
}

void CharaCreationManager::OnSelectFood()
{
    if (!CurrentFood) return ShowChoice(FoodRow, "", "");
    ShowChoice(FoodRow, CurrentFood->SimpleListBody(), CurrentFood->DispImage);
}

void CharaCreationManager::OnSelectAmulet()
{
    if (!CurrentAmulet) return ShowChoice(AmulRow, "", "");
    ShowChoice(AmulRow, CurrentAmulet->DispName(), CurrentAmulet->DispImage());
}

void CharaCreationManager::OnSelectConsumable()
{
    if (!CurrentConsumable) return ShowChoice(ConsRow, "", "");
    ShowChoice(ConsRow, WithPrice(CurrentConsumable), CurrentConsumable->DispImage());
}

void CharaCreationManager::OnSelectBonus()
{
    if (!CurrentBonus) return ShowChoice(BonusRow, "", "");
    Row effect = CurrentBonus->ThisEffect();
    ShowChoice(BonusRow, BonusBody(*CurrentBonus), effect ? effect->DispImage() : "");
}

void CharaCreationManager::ShowChoices()
{
    OnSelectFood();
    OnSelectAmulet();
    OnSelectConsumable();
    OnSelectBonus();
}

void CharaCreationManager::OnClickViewParams()
{
    if (!CurrentJob && !CurrentJail) return;
    const auto chara = MakeChara(IPFName->Text(), true);
    const auto sheet = std::make_shared<StoredEquipData>();
    sheet->DispImage = chara->ThisJob()->WeaponIcon();
    sheet->States = chara->CharaBattler->CurrentParamList;
    CommonItemDetailDialog::OpenDialog(sheet, L::S("LB-Create-StartsWith"));
}

// ---- the destination

void CharaCreationManager::SetFirstDungeon()
{
    ExMasterData *last = Masters::GetByID(UserData::PossKey("LastDungeon"));
    CurrentDungeon = AvailableDungeons.contains(last) ? last : AvailableDungeons.value(0);
    SetDungeonName();
}

static QString TimeLeft(const ExMasterData &dungeon)
{
    const ExMasterData *span = dungeon.EnableSpan();
    if (!span || span->SpanTo().isEmpty()) return "";
    const DateTime now = ServerTimeManager::Now();
    const DateTime deadline = dungeon.HasTag("Weekly")
                                ? ServerTimeManager::CurrentSystemWeekStartDay().AddDays(7).AddHours(5)
                                : span->ThisSpanTo();
    return deadline > now.AddDays(180) ? "" : L::CL(" @" + DateHelper::TimeDiff(deadline, now), "F33");
}

void CharaCreationManager::SetDungeonName()
{
    if (!CurrentDungeon) return DungeonRow->Show("", "");
    DungeonRow->Show(CurrentDungeon->DispName() + TimeLeft(*CurrentDungeon), CurrentDungeon->MiscIcon());
}
