/*
 * Records what the player owns and how much room there is for it. Foods, amulets, skins, passes
 * and dictionary entries are string keys made of a kind and an ID; the lists are rebuilt by going
 * through a master table and asking for each key, so an ID without a row isn't listed. Jobs and
 * stocked bonuses are records of their own in the save. The chest methods work in pairs: a setter
 * stores a date, and the rate method reads it.
 */
#include "MasterQuery.h"
#include "Masters.h"
#include "NumberEx.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "UserData.h"

// ---- capacities

static int Capacity(int standard, const QString &bought, int most)
{
    // Bought room is added to the standard and cut off at the limit: 10 and 5 with a limit of 12
    // give 12.
    return std::min(int(standard + UserData::FreeVal(bought)), most);
}

int UserData::CHARA_NUM_MAX()
{
    return Capacity(Masters::Values.PlayerCharaCapDefault, "CharaCap", Masters::Values.PlayerCharaCapMax);
}
int UserData::LAB_NUM_MAX()
{
    return Capacity(Masters::Values.PlayerLabPartsCapDefault, "PartsCap", Masters::Values.PlayerLabPartsCapMax);
}

// ---- what is owned, as unlock keys made of a kind and a row's ID

static QStringList Owned(const QString &table, const QString &kind)
{
    QStringList ids;
    for (const ExMasterData *row : Masters::GetAll(table))
        if (UserData::HasStrKey(kind + row->ID)) ids.append(row->ID);
    return ids;
}

void UserData::AddNewJob(const QString &jobid)
{
    // HasJob is also true for default jobs, so these get no record here.
    if (!HasJob(jobid)) Live().OwnJob(jobid);
}

bool UserData::HasJob(const QString &jobid)
{
    const ExMasterData *row = Masters::GetByID(jobid);
    return row && (row->IsDefault() || (row->MasterType == "job" && Look().JobDataByID(jobid)));
}

QStringList UserData::GainedJob()
{
    QStringList ids;
    for (const ExMasterData *row : Masters::GetAll("job"))
        if (HasJob(row->ID)) ids.append(row->ID);
    return ids;
}

void UserData::AddNewFood(const QString &foodid, bool)
{
    if (const ExMasterData *row = Masters::GetByID(foodid)) GainNewContract(row);
}

bool UserData::HasFood(const QString &foodid) { return HasStrKey("Food-" + foodid); }
void UserData::LostFood(const QString &foodid) { RemoveStrKey("Food-" + foodid); }
QStringList UserData::GainedFood() { return Owned("food", "Food-"); }

bool UserData::NoFoodForEarn()
{
    // Foods of rarity 0 don't count, so lacking one doesn't keep this false.
    return !Masters::GetOneByCond(
        "food", [](const ExMasterData *row) { return row->Rarity() > 0 && !HasFood(row->ID); });
}

void UserData::AddNewAmulet(const QString &amuletid, bool) { SetStrKey("Amulet-" + amuletid); }
bool UserData::HasAmulet(const QString &amuletid) { return HasStrKey("Amulet-" + amuletid); }
QStringList UserData::GainedAmulet() { return Owned("skill", "Amulet-"); }

bool UserData::NoAmuletForEarn()
{
    const QStringList owned = GainedAmulet();
    return MasterQuery::GetRandomDropAmuletList(&owned).isEmpty();
}

// Skills, enemies and legendaries share the Dict- prefix, so the three Has methods below give the
// same answer for one ID. Only the lists tell the kinds apart, by table.
void UserData::AddNewSkillToDict(const QString &skillid) { SetStrKey("Dict-" + skillid); }
void UserData::AddNewEnemyToDict(const QString &Enemyid) { SetStrKey("Dict-" + Enemyid); }
void UserData::AddNewLegendary(const QString &aid) { SetStrKey("Dict-" + aid); }
bool UserData::HasSkillToDict(const QString &id) { return HasStrKey("Dict-" + id); }
bool UserData::HasEnemyToDict(const QString &id) { return HasStrKey("Dict-" + id); }
bool UserData::HasLegendary(const QString &id) { return HasStrKey("Dict-" + id); }
QStringList UserData::DictSkill() { return Owned("skill", "Dict-"); }
QStringList UserData::DictEnemy() { return Owned("enemy", "Dict-"); }
QStringList UserData::GainedLegendary() { return Owned("legendarm", "Dict-"); }

// ---- skins and season passes

void UserData::GainNewSkin(const ExMasterData *target)
{
    if (target) SetStrKey("Skin-" + target->ID);
}

bool UserData::HasSkin(const ExMasterData *target) { return target && HasSkin(target->ID); }
bool UserData::HasSkin(const QString &target) { return HasStrKey("Skin-" + target); }
// Two stores use this prefix: the string keys hold owned skins by skin ID, and here the job's ID
// leads to the skin in use. Ownership isn't checked at this point.
void UserData::SetUseSkin(const ExMasterData *target) { SetPossKey("Skin-" + target->ParentID(), target->ID); }
void UserData::RemoveUseSkin(const ExMasterData *job) { RemovePossKey("Skin-" + job->ID); }
ExMasterData *UserData::EquipedUseSkin(const ExMasterData *job) { return Masters::GetByID(PossKey("Skin-" + job->ID)); }

static bool IsSeason(const QString &id)
{
    const ExMasterData *row = Masters::GetByID(id);
    return row && row->MasterType == "season";
}

void UserData::GainSeasonPass(const QString &mid)
{
    if (IsSeason(mid)) SetStrKey("Poss.Season.Pass:" + mid);
}

// The row is tested again on reading, so a pass stops counting when its season leaves the table.
bool UserData::HasSeasonPass(const QString &mid) { return IsSeason(mid) && HasStrKey("Poss.Season.Pass:" + mid); }

// ---- starting bonuses; LastTurn counts the uses in stock

static QString EffectOf(const QString &param)
{
    const ExMasterData *effect = MasterQuery::GetParamByKey(param);
    return effect ? effect->ID : "";
}

static StateRecord Stocked(const QString &param, double val)
{
    // Values are compared exactly, so bonuses of one param with different values are stocked
    // separately. The entry itself is returned, and callers change its count directly.
    for (const auto &bonus : UserData::ThisData()->StockedBonus)
        if (bonus->ParamKey == param && bonus->value == val) return bonus;
    return nullptr;
}

void UserData::AddNewBonus(const QString &param, double val, int amount)
{
    auto &stock = Live().StockedBonus;
    if (const State bonus = Stocked(param, val)) {
        // With 2 in stock, adding 3 leaves one entry with 5.
        bonus->LastTurn += amount;
        return;
    }
    auto bonus = std::make_shared<StoredStateData>();
    bonus->ParamKey = param;
    bonus->EffectID = EffectOf(param);
    bonus->value = val;
    bonus->LastTurn = amount;
    stock.append(bonus);
}

void UserData::UseBonus(const QString &param, double val)
{
    auto &stock = Live().StockedBonus;
    // Counts down inside the condition: 2 becomes 1 and stays, 1 becomes 0 and is removed.
    if (const State bonus = Stocked(param, val); bonus && --bonus->LastTurn < 1) stock.removeOne(bonus);
}

UserData::State UserData::GetNextBonus()
{
    // Stored as param and value with a comma between. Without a comma, first and last are the same
    // text. The bonus is only read here; it stays until RemoveNextBonus.
    const QStringList fields = PossKey("NextBonus").split(',');
    const QString effect = EffectOf(fields.first());
    if (effect.isEmpty()) return nullptr;
    auto bonus = std::make_shared<StoredStateData>();
    bonus->ParamKey = fields.first();
    bonus->EffectID = effect;
    bonus->value = NumberEx::SafeDoubleParse(fields.last());
    return bonus;
}

void UserData::RemoveNextBonus() { RemovePossKey("NextBonus"); }

// ---- soulstones in dungeon chests

static int AppearRate(const QString &date, double wait)
{
    const double left = UserData::PossDate(date).SecondsSince(ServerTimeManager::Now());
    return ServerTimeManager::IsWaitOver(left, wait) ? 2500 : 1;
}

static constexpr double Hour = 3600, WaitForStone100 = 16 * Hour;
static double WaitForStone1000()
{
    // The wait in seconds grows with the stones gained: 4000 at a rate of 2 makes 8000.
    return UserData::ThisData()->Soulstone.gain * Masters::Values.DropStone1000MultipleRate;
}

int UserData::StoneAppearRate100() { return AppearRate("Stone100", WaitForStone100); }
int UserData::StoneAppearRate1000()
{
    return AppearRate("Stone1000", std::max(Hour, WaitForStone1000()));  // a new save begins with up to an hour
}
void UserData::SetAppearRateStone100()
{
    SetPossDate("Stone100", ServerTimeManager::Now().AddSeconds(WaitForStone100));
}
void UserData::SetAppearRateStone1000()
{
    // Has no one-hour minimum and is fixed at the present gain, while StoneAppearRate1000 works
    // out its wait anew on each call.
    SetPossDate("Stone1000", ServerTimeManager::Now().AddSeconds(WaitForStone1000()));
}
