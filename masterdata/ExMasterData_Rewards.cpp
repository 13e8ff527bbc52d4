#include "ExMasterData.h"
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "StoredStateData.h"
#include "TextFormat.h"

namespace {

// A reward or a price that is being described.
struct Shown {
    const ExMasterData &Row;
    double Amount = 0;
    double Count = 0;

    QString N() const { return TextFormat::Number(Amount, "N0"); }
    const ExMasterData *Named() const { return Masters::GetByID(Row.RewardMasterID()); }
    QString NameOfNamed() const
    {
        const ExMasterData *named = Named();
        return named ? named->DispName() : QString("");
    }
};

using Body = std::function<QString(const Shown &)>;
struct Kind {
    Body Text;
    QString Color;
    QString Icon;  // key of the text that names the icon
};

Body Amount(const char *word)
{
    return [=](const Shown &s) { return L::Amount(s.N(), ' ' + L::S(word)); };
}
Body Items(const char *word)
{
    return [=](const Shown &s) { return L::Items(s.N(), ' ' + L::S(word)); };
}
Body Filled(const char *word)
{
    return [=](const Shown &s) { return L::S(word, s.N()); };
}
Body More(const char *word)
{
    return [=](const Shown &s) { return L::S(word) + " +" + s.N(); };
}
Body Word(const char *word)
{
    return [=](const Shown &) { return L::S(word); };
}
Body Named(const char *word)
{
    return [=](const Shown &s) { return L::S(word) + ' ' + s.NameOfNamed(); };
}
Body Counted(const char *word)
{
    return [=](const Shown &s) { return L::Items(TextFormat::Number(s.Count), ' ' + L::S(word)); };
}
Body Stock(double each)
{
    return [=](const Shown &s) { return L::S("WORD_BARGAIN_NUM") + " +" + TextFormat::Number(s.Amount * each); };
}

Body MoreUpTo(const char *word, int GameVariables::*most)
{
    return [=](const Shown &s) { return L::C(L::S(word), " +", s.N(), " (Max", Masters::Values.*most, ")"); };
}

Body FilledUpTo(const char *word, int GameVariables::*most)
{
    return [=](const Shown &s) { return L::S(word, s.N(), Masters::Values.*most); };
}

QString NextBonus(const Shown &s)
{
    StoredStateData state;
    const ExMasterData *effect = MasterQuery::GetParamByKey(s.Row.RewardMasterID());
    state.ParamKey = s.Row.RewardMasterID();
    state.EffectID = effect ? effect->ID : "";
    state.value = s.Row.RewardAmount();
    return L::S("WORD_NEXT_BONUS", state.VisualStateName());
}

QString LabParts(const Shown &s)
{
    const ExMasterData *part = s.Named();
    return L::S("WORD_LAB_PARTS") + ' ' + (part ? part->StateFromThis()->VisualStateName() : QString());
}

const QHash<QString, Kind> &Kinds()
{
    // clang-format off
    static const QHash<QString, Kind> kinds{
        {"Soulstone", {Filled("WORD_NUMED_SOULSTONES"), "99F", "WORD_IMAGE_SOULSTONES"}},
        {"GoldShard", {Amount("WORD_GOLD_SHARD"), "FB0", "WORD_IMAGE_GOLD_SHARD"}},
        {"FoD", {Amount("WORD_FOD"), "F0F", "WORD_IMAGE_FOD"}},
        {"DarkStudy", {Amount("NM-DarkStudy"), "FB0", "WORD_IMAGE_DARK_STUDY"}},
        {"DriedLeaf", {Amount("WORD_DRIEDLEAF"), "B90", "WORD_IMAGE_DRIEDLEAF"}},
        {"SeasonPoint", {Amount("WORD_DRIEDLEAF"), "B90", "WORD_IMAGE_DRIEDLEAF"}},
        {"FreeCostPoss", {Items("WORD_CONSUMABLE_FREE_COST"), "FB0", "WORD_IMAGE_CONSUMABLE_FREE_COST"}},
        {"FreeChestPoss", {Items("WORD_CONSUMABLE_FREE_CHEST"), "FB0", "WORD_IMAGE_CONSUMABLE_FREE_CHEST"}},
        {"RebirthPoss", {Items("WORD_CONSUMABLE_REBIRTH"), "FB0", "WORD_IMAGE_CONSUMABLE_REBIRTH"}},
        {"CharaCap", {More("WORD_CHARA_CAP"), "FB0", "WORD_IMAGE_CHARA_CAP"}},
        {"PartsCap", {More("WORD_PARTS_CAP"), "FB0", "WORD_IMAGE_PARTS_CAP"}},
        {"LabSet", {More("WORD_LAB_SET"), "FB0", "WORD_IMAGE_LAB_SET"}},
        {"PossContractCap", {More("NM-PossContractCap"), "FB0", "WORD_IMAGE_POSS_CONTRACT_CAP"}},
        {"BargainNum", {Stock(3), "FB0", "WORD_IMAGE_BARGAIN_NUM"}},
        {"BargainNum+", {Stock(1), "FB0", "WORD_IMAGE_BARGAIN_NUM"}},
        {"AdvPresetMax",
         {MoreUpTo("WORD_BTN_ADV_PRESET", &GameVariables::AdventurePresetMaxLimit), "FB0",
          "WORD_IMAGE_ADV_PRESET_MAX"}},
        {"CMarketMax",
         {MoreUpTo("WORD_BTN_CORPSE_MARKET", &GameVariables::CorpseMarketLineupMaxLimit), "FB0",
          "WORD_IMAGE_CMARKET_MAX"}},
        {"TradeinMax",
         {MoreUpTo("WORD_BTN_CORPSE_TRADE", &GameVariables::TradeinCorpseLineupMaxLimit), "FB0",
          "WORD_IMAGE_TRADEIN_MAX"}},
        {"DetentionMax",
         {FilledUpTo("NM-PRODUCT_DETENTION_SIZE", &GameVariables::JailTempSlotMaxLimit), "FB0", "WORD_IMAGE_JAIL_MAX"}},
        {"JailMax", {FilledUpTo("NM-PRODUCT_JAIL_SIZE", &GameVariables::JailSlotMax), "FB0", "WORD_IMAGE_JAIL_MAX"}},
        {"FreeCost", {Word("WORD_FREE_COST"), "FB0", "WORD_IMAGE_FREE_COST"}},
        {"FreeLab", {Word("WORD_FREE_LAB"), "FB0", "WORD_IMAGE_FREE_LAB"}},
        {"AnyKey", {[](const Shown &s) { return s.Row.DispName(); }, "FB0", ""}},
        {"Job", {Named("WORD_JOB"), "BB0", ""}},
        {"JobSkin", {[](const Shown &s) { return L::C(L::S("WORD_SKIN"), " \"", s.NameOfNamed(), "\""); }, "FB0", ""}},
        {"Amulet", {Named("WORD_AMULET"), "0B0", ""}},
        {"Food", {Named("WORD_CONTRACT"), "F99", ""}},
        {"LabParts", {LabParts, "B0B", "WORD_IMAGE_PARTS_CAP"}},
        {"NextBonus", {NextBonus, "B00", "WORD_IMAGE_NEXT_BONUS"}},
        {"RandParts", {Counted("NM-RandParts"), "B0B", "WORD_IMAGE_FOD"}},
        {"RandAmulet", {Counted("NM-RandAmulet"), "0B0", "WORD_IMG_RAND_AMULET"}},
        {"RandFood", {Counted("NM-RandFood"), "F99", "WORD_IMG_RAND_FOOD"}},
        {"AdsGift", {[](const Shown &) { return QString(""); }, "FFF", ""}},
    };
    // clang-format on
    return kinds;
}

// Kinds that name a season or a free currency: points count as dried leaves once the season has ended.
bool IsRunning(const ExMasterData &season) { return ExMasterData::SpanCheck(season.EnableSpan()); }

QString CurrencyText(const ExMasterData *currency, const Shown &shown)
{
    if (!currency) return "";
    if (currency->MasterType == "season")
        return L::Amount(shown.N(), ' ' + L::S(IsRunning(*currency) ? "WORD_EVENTPOINT" : "WORD_DRIEDLEAF"));
    return currency->MasterType == "freecurrency" ? L::Items(shown.N(), ' ' + currency->DispName()) : QString("");
}

}

// ---- rewards

QString ExMasterData::NewRewardBody(double count) const
{
    const Shown shown{*this, RewardAmount() * count, count};
    const auto kind = Kinds().constFind(RewardType());
    return kind != Kinds().constEnd() ? kind->Text(shown) : CurrencyText(Masters::GetByID(RewardType()), shown);
}

QString ExMasterData::NewRewardColor() const
{
    const auto kind = Kinds().constFind(RewardType());
    if (kind != Kinds().constEnd()) return kind->Color;
    const ExMasterData *currency = Masters::GetByID(RewardType());
    if (currency && currency->MasterType == "season") return IsRunning(*currency) ? "0FF" : "B90";
    return currency && currency->MasterType == "freecurrency" ? "B90" : "FFF";
}

QString ExMasterData::GetRewardIconImage(const QString &kind, const QString &rowID)
{
    const auto known = Kinds().constFind(kind);
    if (known != Kinds().constEnd() && !known->Icon.isEmpty()) return L::S(known->Icon);
    if (kind == "AnyKey") return L::S("IMG-" + QString(rowID).replace('.', '-').replace(':', '-'));
    const ExMasterData *row = Masters::GetByID(known != Kinds().constEnd() ? rowID : kind);
    if (!row) return "";
    if (kind == "Job") return row->WeaponIcon();
    if (kind == "JobSkin") return row->ThisParent() ? row->ThisParent()->WeaponIcon() : QString("");
    if (kind == "AdsGift") return row->NewRewardIconImage();
    if (row->MasterType == "season")
        return L::S(IsRunning(*row) ? "WORD_IMAGE_MISSION_TYPE_SEASON" : "WORD_IMAGE_DRIEDLEAF");
    return known != Kinds().constEnd() || row->MasterType == "freecurrency" ? row->DispImage() : QString("");
}

QString ExMasterData::NewRewardIconImage() const { return GetRewardIconImage(RewardType(), RewardMasterID()); }

QString ExMasterData::GetGainNumStr(double number) const
{
    return L::CL(" +" + TextFormat::Number(RewardType() == "RandParts" ? number : RewardAmount() * number), "0F0");
}

// ---- prices

static const ExMasterData *DiscountOf(const ExMasterData *row)
{
    static const MasterColumn condition("CondBody");
    for (const ExMasterData *discount : Masters::GetAll("discount"))
        if (discount->RewardType() == row->ID && discount->IsInCond(condition) && discount->IsActiveNow())
            return discount;
    return nullptr;
}

double ExMasterData::CurrentPrice() const
{
    const ExMasterData *discount = DiscountOf(this);
    if (!discount) return Price() ? Price() : PriceAmount();
    double price = 0;
    if (TextFormat::ParseNumber(discount->RewardMasterID(), price, true)) return price;
    throw FormatError((discount->ID + ": the new price is no number").toStdString());
}

bool ExMasterData::UnderPriceSale() const { return DiscountOf(this) != nullptr; }

QString ExMasterData::NewPriceBody(double count) const
{
    static const QSet<QString> payable{"Soulstone", "GoldShard", "FoD", "DarkStudy", "DriedLeaf", "SeasonPoint",
        "FreeCostPoss", "CharaCap", "PartsCap", "PossContractCap", "Job", "Amulet", "Food", "JobSkin", "LabParts"};
    const Shown shown{*this, CurrentPrice() * count, count};
    const QString text = payable.contains(PriceType()) ? Kinds()[PriceType()].Text(shown)
                                                       : CurrencyText(Masters::GetByID(PriceType()), shown);
    return UnderPriceSale() ? L::S("WORD_SALE_PRICE", text) : text;
}

QString ExMasterData::NewPriceIconImage() const { return GetRewardIconImage(PriceType(), ""); }

QString ExMasterData::StrBodyDiscountNotification() const
{
    const ExMasterData *span = EnableSpan();
    if (!span) return "";
    const QString key = "TEXT_NOTIFICATION_" + NoticeKey(), end = span->ThisSpanTo().ToText("MM/dd");
    if (NoticeKey() != "JobDiscount") return L::S(key, end);
    const ExMasterData *discounted = Masters::GetByID(RewardType());
    const ExMasterData *job = discounted ? Masters::GetByID(discounted->RewardMasterID()) : nullptr;
    return job ? L::S(key, end, job->DispName()) : QString("");
}
