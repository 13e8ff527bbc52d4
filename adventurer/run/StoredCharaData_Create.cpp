/*
 * Builds a new adventurer's record and puts it into its first room. Init is the way in: it makes
 * the fighter, hands it equipment, skills and lasting states, then calls EnterFirstRoom, which
 * derives the parameter lists, fills the hit points and draws the floors of special encounters.
 * The order matters, since the later steps work on what the earlier ones put into CharaBattler.
 * The small getters look up by ID what the record stores as a string.
 */
#include "BMQ.h"
#include "BMS.h"
#include "BrackwellCommonException.h"
#include "DeployManager.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "S.h"
#include "StoredCharaData.h"
#include "StoredContractData.h"
#include "UserData.h"
#include "m_union.h"

// ---- what it brings along

ExMasterData *StoredCharaData::ThisJob() const { return Masters::GetByID(JobID); }
ExMasterData *StoredCharaData::ThisAmulet() const { return Masters::GetByID(AmuletID); }
// May be null; Init checks it before taking the contract's states.
std::shared_ptr<StoredContractData> StoredCharaData::ThisFood() const { return UserData::FindContract(FoodID); }
const m_union *StoredCharaData::ThisUnion() const
{
    // Init stores an empty ID for an adventurer without a faction, and this is where it turns into
    // the default union.
    return ParentUnionID.isEmpty() ? BMQ::GetDefaultUnion() : BMS::Get<m_union>(ParentUnionID);
}

void StoredCharaData::SetSkin(const ExMasterData *skin)
{
    // The picture is held twice, by the record and by its fighter, and both must change together.
    // Neither the skin nor CharaBattler may be null.
    DispImage = CharaBattler->DispImage = skin->DispImage();
    CharaBattler->KilledSound = skin->SlainSound();
}

std::shared_ptr<StoredUsingSkillData> StoredCharaData::NewSkill(const QString &skillID) const
{
    // The skill is bound to CharaBattler but not put into its list; the caller decides whether it
    // becomes a skill or the camp item.
    auto skill = std::make_shared<StoredUsingSkillData>();
    skill->Init(*CharaBattler, skillID);
    skill->SetParent(CharaBattler);
    return skill;
}

void StoredCharaData::AddSkill(const QString &skillID)
{
    // An unknown ID is passed over silently, so Init can hand on an amulet or consumable without
    // checking it.
    if (!Masters::GetByID(skillID)) return;
    CharaBattler->Skills.append(NewSkill(skillID));
    if (!IsPreview) UserData::AddNewSkillToDict(skillID);
}

// An amulet or a consumable: a skill more, or the camp item in place of an earlier one.
void StoredCharaData::TakeAlong(const QString &skillID)
{
    const ExMasterData *row = Masters::GetByID(skillID);
    if (!row || !row->CampItem()) return AddSkill(skillID);
    CampItem = NewSkill(skillID);
    if (!IsPreview) UserData::AddNewSkillToDict(skillID);
}

// ---- its making

void StoredCharaData::Init(const QString &name, const QString &jobID, const QString &contractKey,
    const QString &consumableID, const QString &amuletID, bool isHero)
{
    const ExMasterData *job = Masters::GetByID(jobID);
    // Thrown before any field is written, so an unknown job leaves the record as it was.
    if (!job) throw BrackwellCommonException("There is no job " + jobID);
    OpenKey = S::R(16);
    ParentUserID = UserData::UserID();
    CharaID = S::R(16);
    ByName = name;
    JobID = jobID;
    FoodID = contractKey;
    AmuletID = amuletID;
    ThisScoreVersion = DeployManager::Values.ScoreKey;
    DispImage = job->DispImage();

    CharaBattler = std::make_shared<StoredBattlerData>();
    StoredBattlerData &fighter = *CharaBattler;
    fighter.Init(name, DispImage);
    fighter.JobID = jobID;
    fighter.KilledSound = job->SlainSound();
    const m_union *faction = UserData::GetCurrentUnionMaster();
    ParentUnionID = fighter.ParentUnionID = faction ? faction->ID : "";

    for (int slot = 0; slot < 3; ++slot)
        fighter.Equips.append(isHero ? CreateRandomNewEquip(slot, 4, 3) : FirstEquip(*job, slot));
    for (const ExMasterData *skill : job->PossSkillData())
        if (skill) AddSkill(skill->ID);

    // Contract, bonus, job and remodelling all end up in the fighter's food parameters.
    const auto gain = [&fighter](const Records<StoredStateData> &states) {
        for (const StateRecord &state : states)  // a save may hold parts and contracts of older tables
            if (MasterQuery::GetParamByKey(state->ParamKey)) fighter.AddFoodParam(state->ParamKey, state->value);
    };
    if (const auto contract = ThisFood()) gain(contract->States);
    if (const StateRecord bonus = UserData::GetNextBonus()) gain({bonus});
    gain(job->SecretStateIn());
    gain(UserData::GetRemodelList(job)->States);

    // The amulet goes first: if both are camp items, the consumable is the one that stays.
    TakeAlong(amuletID);
    TakeAlong(consumableID);
    // Comes after the two above so that it fills only a place they left. Three job skills and an
    // amulet make 4, and the blank one becomes the fifth; with 5 there is none.
    if (fighter.Skills.size() <= 4 && Masters::GetByID(job->BlankSkill()))
        fighter.Skills.append(NewSkill(job->BlankSkill()));
    // Needs skills, equipment and states complete, for it sorts the first and builds the parameter
    // lists.
    EnterFirstRoom();
    SetNextThemedFloor();
    AfterLoadOrInit();
}

StoredCharaData::Equip StoredCharaData::FirstEquip(const ExMasterData &job, int slot)
{
    auto item = std::make_shared<StoredEquipData>();
    item->DispImage = job.EquipIcon(slot);
    item->States = job.EquipStateIn(slot);
    return item;
}

void StoredCharaData::EnterFirstRoom()
{
    CharaBattler->SortSKills();
    CurrentRoom = std::make_shared<StoredRoomData>();
    CharaBattler->SetEquipParamList();
    CharaBattler->SetCurrentParamList();
    ResetFloorRoomsData();  // which goes by the states in effect
    // Filled after the parameter lists are built, so that what they add to the maximum counts.
    CharaBattler->SetHP(CharaBattler->MaxHP());
    DrawSpecialFloors();
}

void StoredCharaData::DrawSpecialFloors()
{
    const GameVariables &values = Masters::Values;
    // N::Dice leaves out its upper bound, hence the + 1: for 3 and 5 it throws Dice(3, 6) and
    // gives 3, 4 or 5.
    const auto draw = [](int min, int max) { return N::Dice(min, max + 1); };
    SeasonBossFloor = draw(values.SeasonBossAppearFloorStartMin, values.SeasonBossAppearFloorStartMax);
    SeasonBossRoomNum = draw(values.SeasonBossAppearRoomMin, values.SeasonBossAppearRoomMax);
    if (const ExMasterData *season = MasterQuery::CurrentSeasonEvent()) ThisSeasonID = season->ID;
    if (UserData::FreeVal("LITHOGRAPH") >= 5) {
        ProphetBossFloor = draw(values.ProphetBossAppearFloorStartMin, values.ProphetBossAppearFloorStartMax);
        ProphetBossRoomNum =
            N::Dice(values.ProphetBossAppearRoomMin, values.ProphetBossAppearRoomMax);  // never the last one
    }
    // True for a count of 0, 16, 32 and so on; in between both legendary fields keep their values.
    if (std::fmod(UserData::FreeVal("ChallengedCount"), 16) == 0) {
        LegendaryFloor = draw(values.LegendaryProofFloorMin, values.LegendaryProofFloorMax);
        LegendaryRoomMin = draw(values.LegendaryProofRoomMin, values.LegendaryProofRoomMax);
    }
}
