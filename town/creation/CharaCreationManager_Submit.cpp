#include "BrackwellCommonException.h"
#include "CharaCreationManager.h"
#include "ClosingStep.h"
#include "ControllerTown.h"
#include "DeployManager.h"
#include "Label.h"
#include "LblHeaderSoulstone.h"
#include "MasterQuery.h"
#include "N.h"
#include "PAdvPrepareBrassKey.h"
#include "RankingService.h"
#include "Run.h"
#include "S.h"
#include "SSS.h"
#include "StoredCharaData.h"
#include "StoredContractData.h"
#include "StoredJailData.h"
#include "StoredPresetData.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "TextField.h"
#include "ToastManager.h"
#include "UserData.h"

static QString IdOf(const ExMasterData *row) { return row ? row->ID : ""; }

// ---- the price

double CharaCreationManager::Cost() const
{
    const double job = CurrentJob && !UserData::HasJob(CurrentJob->ID) ? CurrentJob->CurrentPrice() : 0;
    return job + (CurrentConsumable && !AP.IsUsingBrassKey() ? CurrentConsumable->Price() : 0);
}

void CharaCreationManager::CalcPayingStones()
{
    const double cost = Cost();
    UserData::SetTempPayingSoulstone(-cost);
    LblHeaderSoulstone::SetValues();
    const QString price =
        cost > 0 ? L::CL(L::S("WORD_NUMED_SOULSTONES", cost), UserData::EnoughSoulstone(cost) ? "FB0" : "F00")
                 : L::CL(L::S("LB-Create-Free"), "0F0");
    LblCost->SetText(L::S("WORD_COST") + '\n' + price);
}

void CharaCreationManager::Pay(double cost)
{
    UserData::SetTempPayingSoulstone(-cost);  // a dialog over this screen may have dropped the pending payment
    UserData::ApplyTempPayingSoulstone();
    LblHeaderSoulstone::SetValues();
}

// A corpse carries no consumable that could be free.
void CharaCreationManager::SetVisualBrassKey()
{
    BrassKey->SetData(CurrentJail ? AdvPrepareViewData() : AP.GetViewData());
}

void CharaCreationManager::OnClickFreeCost()
{
    const auto turn = [this](void (AdvPrepareService::*change)() const) {
        return [this, change] {
            (AP.*change)();
            UserData::SaveData();
            CalcPayingStones();
            SetVisualBrassKey();
        };
    };
    if (AP.IsUsingBrassKey())
        return Ask(L::S("TEXT_CONFIRM_REMOVE_BRASS_KEY"), turn(&AdvPrepareService::DoRevertBrassKeyUsing));
    if (!AP.CanUseBrassKey()) return SetVisualBrassKey();
    const int keys = AP.NumPossBrassKey();
    const QString count =
        S::F("{0}: {1}→{2}{3}", L::S("WORD_CONSUMABLE_FREE_COST"), keys, keys - 1, L::CL("(-1)", "F00"));
    Ask(L::S("TEXT_CONFIRM_USE_BRASS_KEY") + '\n' + count, turn(&AdvPrepareService::DoUseBrassKey));
}

// ---- the confirmation

void CharaCreationManager::OnClickConfirmChara()
{
    if (!submitted) ClosingStep("TWN-ADV-001", [this] { ConfirmChara(); });
}

void CharaCreationManager::ConfirmChara()
{
    if (SSS::S()->IsDuplicated()) return DeployManager::CloseForNotPlayable(L::S("DC-Err-AppIsAlreadyRunning"));
    const double cost = Cost();
    if (!UserData::EnoughSoulstone(cost)) return TellByKey("TEXT_NOT_ENOUGH_STONES");
    if (!CurrentDungeon) throw BrackwellCommonException("No CurrentDungeon!");
    if (CurrentDungeon->DungeonValue("JailOnly") > 0 && !CurrentJail)
        return ToastManager::AddBody(L::S("TEXT_ALERT_NEED_TO_USE_JAIL"));

    if (CurrentJob && !UserData::HasJob(CurrentJob->ID)) {
        const QString price = L::S("WORD_NUMED_SOULSTONES", CurrentJob->CurrentPrice());
        const auto buy = [this, cost] {  // a sale may end before the answer
            if (!UserData::EnoughSoulstone(cost)) return TellByKey("TEXT_NOT_ENOUGH_STONES");
            Pay(cost);
            UserData::AddNewJob(CurrentJob->ID);
            UserData::AddAdventureLog({"NEWJOB", CurrentJob->ID});
            SubmitCreateChara();
        };
        return Ask(L::S("TEXT_CONFIRM_BUY_JOB_IN_CREATE", CurrentJob->DispName(), price), buy, "WORD_PURCHASE");
    }
    Pay(cost);
    if (!CurrentJail) return SubmitCreateChara();
    const QStringList captive{L::CL(CurrentJail->ByName, "F0F"), CurrentJail->Particulars()};
    Ask(L::S("TEXT_CONFIRM_USE_JAIL_TO_ADVENTURE") + '\n' + captive.join('\n'), [this] {
        UserData::RemoveFromJail(CurrentJail);
        UserData::AddAdventureLog({"USEJAIL", CurrentJail->ByName});
        SubmitCreateChara();
    });
}

// The game that plays by itself earns little: it goes without a consumable rather than stand still.
void CharaCreationManager::ConfirmByItself()
{
    SetCurrentJobRandom();
    if (!UserData::EnoughSoulstone(Cost())) {
        CurrentConsumable = nullptr;
        OnSelectConsumable();
    }
    OnClickConfirmChara();
}

// ---- the new adventurer

std::shared_ptr<StoredCharaData> CharaCreationManager::MakeChara(const QString &name, bool isPreview) const
{
    auto chara = CurrentJob ? std::make_shared<StoredCharaData>() : CurrentJail->MakeCharaData(isPreview);
    if (CurrentJob) {
        chara->IsPreview = isPreview;
        chara->Init(name, CurrentJob->ID, CurrentFood ? CurrentFood->OpenKey : "", IdOf(CurrentConsumable),
            IdOf(CurrentAmulet));
        if (CurrentJobSkin) chara->SetSkin(CurrentJobSkin);
    }
    if (CurrentBonus) chara->CharaBattler->AddFoodParam(CurrentBonus->ParamKey, CurrentBonus->value);
    chara->CharaBattler->SetCurrentParamList();
    return chara;
}

void CharaCreationManager::RememberChoice()
{
    UserData::SetPossKey("LastJob", CurrentJob->ID);
    UserData::SetPossKey("LastDungeon", CurrentDungeon->ID);
    const auto preset = std::make_shared<StoredPresetData>();
    preset->JobID = CurrentJob->ID;
    preset->SkinID = IdOf(CurrentJobSkin);
    preset->FoodID = CurrentFood ? CurrentFood->OpenKey : "";
    preset->AmuletID = IdOf(CurrentAmulet);
    preset->ConsumableID = IdOf(CurrentConsumable);
    UserData::ThisData()->JobPreset[CurrentJob->ID] = preset;

    if (!IPFName->Text().isEmpty()) return;
    IPFName->SetText(Run::GetRandomDefaultName());
    DefaultCharaName = IPFName->Text();
    UserData::SetPossKey("LastName", "");
}

static int SeedFor(const ExMasterData &dungeon)
{
    if (dungeon.DungeonValue("IsHunt") > 0) return UserData::GetSeedForMyHunt();
    if (dungeon.DungeonValue("IsFHunt") > 0) return UserData::ThisData()->SeedForFriendHunt;
    if (const double week = dungeon.DungeonValue("Week"); week > 0) return UserData::SeedForWeeklyDungeon(week >= 2);
    return N::Dice(0, 1'000'000);
}

static void SetDungeon(StoredCharaData &chara, const ExMasterData &dungeon)
{
    StoredBattlerData &fighter = *chara.CharaBattler;
    chara.ThisDungeonTypes = fighter.ThisDungeonTypes = int(dungeon.Order());
    chara.SeedForDungeon = SeedFor(dungeon);
    const QString prefix = "DefStat:";
    for (const auto &[key, amount] : dungeon.AllDungeonValue()) {
        const QString param = key.startsWith(prefix) ? key.mid(prefix.size()) : "";
        if (!param.isEmpty() && MasterQuery::GetParamByKey(param))
            fighter.AddFoodParam(param, dungeon.DungeonValue(key));
    }
    fighter.SetCurrentParamList();
}

void CharaCreationManager::SubmitCreateChara()
{
    submitted = true;
    ClosingStep("TWN-ADV-002", [this] { Submit(); });
}

void CharaCreationManager::Submit()
{
    if (CurrentJob) RememberChoice();
    const auto chara = MakeChara(S::FilterWords(IPFName->Text()), false);
    if (const Bonus bonus = std::exchange(CurrentBonus, {})) UserData::UseBonus(bonus->ParamKey, bonus->value);
    SetDungeon(*chara, *CurrentDungeon);
    chara->CharaBattler->SetHP(chara->CharaBattler->MaxHP());  // which bonus and dungeon may have raised
    chara->AddSubQuestOnInit();
    if (IPFName->Text() != DefaultCharaName) UserData::SetPossKey("LastName", IPFName->Text());
    UserData::RemoveNextBonus();
    UserData::AddNewChara(chara);
    if (CurrentConsumable) UserData::RemoveStrKey("FreeCost");  // else the key waits for the next one
    UserData::GainChallengeCount();
    ControllerTown::Instance()->OnClickSelectChara(chara);
    if (UserData::HasStrKey(UserData::KEY_USE_NETWORK) && !RankingService::CanSendScore())
        ToastManager::AddBody(L::S("DC-Err-CantScore-NoNetwork"));
}
