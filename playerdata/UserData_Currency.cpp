/*
 * Changes and reads the profile's currencies: soulstones, flags of death, golden shards, dark
 * study, dried leaves, season points and the free currencies defined in the master data. Gains and
 * losses go through Live(), plain reads through Look(). The methods here don't check the balance
 * before spending, so callers ask the matching Enough method first where there is one. Season
 * points fall back to dried leaves when no season runs, and free currencies are translated to the
 * free value that holds their amount.
 */
#include "DUVManager.h"
#include "DeployManager.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "StoredUserData2.h"
#include "TextFormat.h"
#include "UserData.h"

// ---- soulstones

double UserData::CurrentSoulstone() { return Look().Soulstone.Current(); }
void UserData::GainSoulstone(double value, const QString &) { Live().Soulstone.Gain(value); }
void UserData::PurchaseSoulstone(double value, const QString &) { Live().Soulstone.Purchase(value); }
void UserData::UseSoulstone(double value, const QString &) { Live().Soulstone.Use(value); }
// An exact match is enough: 50 soulstones cover a price of 50.
bool UserData::EnoughSoulstone(double value) { return value <= CurrentSoulstone(); }
bool UserData::IsPurchaseUser() { return Look().Soulstone.paid > 0; }

// Books the pending amount by its sign: 30 is gained, -30 is used as 30. The reset at the end
// keeps a second call from booking it again.
void UserData::ApplyTempPayingSoulstone()
{
    if (TempPayingSoulstone > 0) GainSoulstone(TempPayingSoulstone);
    if (TempPayingSoulstone < 0) UseSoulstone(-TempPayingSoulstone);
    ResetTempPayingSoulstone();
}

// Shows the balance as it would be after ApplyTempPayingSoulstone, without changing it: 100 with
// -30 pending reads 70 in red, with 30 pending 130 in cyan. The result may hold colour tags, so it
// is for display and not for parsing.
QString UserData::VisualSoulstone()
{
    const QString body = TextFormat::Number(CurrentSoulstone() + TempPayingSoulstone);
    if (TempPayingSoulstone == 0) return body;
    return TextFormat::Fill(TempPayingSoulstone > 0 ? "<color=#0FF>{0}</color>" : "<color=#F00>{0}</color>", {body});
}

// ---- flags of death, golden shards, dark study, dried leaves

NumberSet &UserData::FoD() { return Look().FlagOfDeath; }
void UserData::GainFoD(double val, const QString &) { Live().FlagOfDeath.Gain(val); }
void UserData::UseFoD(double val, const QString &) { Live().FlagOfDeath.Use(val); }

// Gives a reference into the profile, not a copy, so a change made through it changes the profile
// without passing through Live().
Currency &UserData::GoldenShard() { return Look().GoldenShard; }
void UserData::UseGoldenShard(double val, const QString &) { Live().GoldenShard.Use(val); }

void UserData::GainGoldShard(double val, const QString &)
{
    DUVManager::S()->SendSimpleLog({}, {"Action", "GainGS", "Amount", TextFormat::Number(val)});
    Live().GoldenShard.Gain(val);
}

// What was earned in play is spent first.
void UserData::GetGoldShardRemainings(double &gain, double &paid, double &used, double &remain)
{
    const Currency &shards = GoldenShard();
    gain = shards.gain;
    paid = shards.paid;
    used = shards.used;
    // Only the paid part that is left. With gain 100, paid 50 and used 120, 20 came out of the
    // paid shards and 30 remain; with used 80 all 50 remain. The inner max stops unspent earned
    // shards from adding to the paid ones, the outer one keeps the result from going below 0.
    remain = std::max(0.0, paid - std::max(0.0, used - gain));
}

void UserData::GainDarkStudy(double val, const QString &) { Live().DarkStudy.Gain(val); }
void UserData::LoseDarkStudy(double val, const QString &) { Live().DarkStudy.Use(val); }
bool UserData::EnoughDarkStudy(double val) { return Look().DarkStudy.Enough(val); }

void UserData::GainDriedLeaf(double value, const QString &)
{
    // Two balances move by the same amount here and in LoseDriedLeaf; changing just one would let
    // them drift apart.
    Live().StockDriedLeaf.Gain(value);
    Live().DriedLeaf.Gain(value);
}

void UserData::LoseDriedLeaf(double value, const QString &)
{
    Live().DriedLeaf.Use(value);
    Live().StockDriedLeaf.Use(value);
}

// ---- season points

double UserData::CurrentSeasonPoint(const ExMasterData *season) { return Look().SeasonPoint.Amount(season->ID); }
// Reads the gain counter, while CurrentSeasonPoint reads the amount at hand.
double UserData::TotalSeasonPoint(const ExMasterData *season) { return Look().SeasonPoint[season->ID].gain; }
bool UserData::EnoughSeasonPoint(const ExMasterData *season, double value)
{
    return Look().SeasonPoint.Enough(season->ID, value);
}
void UserData::ReduceSeasonPoint(const ExMasterData *season, double value, const QString &)
{
    Live().SeasonPoint.Lose(season->ID, value);
}
void UserData::SetSeasonPoint(const ExMasterData *season, double value, const QString &)
{
    Live().SeasonPoint.Set(season->ID, value);
}

void UserData::GainSeasonPoint(double value, const QString &cause)
{
    // Without a running season the value is not lost: 40 points become 40 dried leaves.
    if (const ExMasterData *season = MasterQuery::CurrentSeasonEvent()) GainSeasonPoint(season, value, cause);
    else GainDriedLeaf(value, cause);
}

void UserData::GainSeasonPoint(const ExMasterData *season, double value, const QString &)
{
    Live().SeasonPoint.Gain(season->ID, value);
    // Comes after the gain, so the total includes it. The whole total is passed, not the step, so
    // points gained offline are made up for by the next gain online: 30 offline and then 20 online
    // report 50, starting from 0.
    if (DeployManager::HasInternet()) SetMissionsValue("GainSP-" + season->ID, TotalSeasonPoint(season));
}

// ---- free currencies

static QString ValueOf(const QString &currency)
{
    const ExMasterData *row = Masters::GetByID(currency);
    // The ID may belong to another kind of master row, so the type is checked before its key is
    // taken for the name of a free value.
    return row && row->MasterType == "freecurrency" ? row->ParamKey() : "";
}

double UserData::GetFreeCurrency(const QString &key)
{
    const QString value = ValueOf(key);
    // An unknown currency reads as 0, and the gain, lose and set methods below ignore it silently,
    // so a mistyped key shows no error here.
    return value.isEmpty() ? 0 : GetFreeValue(value);
}

void UserData::GainFreeCurrency(const QString &key, double val)
{
    if (const QString value = ValueOf(key); !value.isEmpty()) AddFreeValue(value, val, true);
}

void UserData::LoseFreeCurrency(const QString &key, double val)
{
    if (const QString value = ValueOf(key); !value.isEmpty()) ReduceFreeValue(value, val, true);
}

void UserData::SetFreeCurrency(const QString &key, double val)
{
    if (const QString value = ValueOf(key); !value.isEmpty()) SetFreeValue(value, val);
}
