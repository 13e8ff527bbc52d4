#include "GiftData.h"
#include "DebugHelper.h"
#include "L.h"
#include "Masters.h"
#include "NumberEx.h"
#include "StoredStateData.h"

DESCRIBE(GiftData, FIELDS(openkey, category, content, memo))

QString GiftData::GiftIcon() const { return ExMasterData::GetRewardIconImage(category, content); }

using Name = QString (*)(const QString &content);

static QString RowName(const QString &id)
{
    const ExMasterData *row = Masters::GetByID(id);
    return row ? row->DispName() : id;
}

static QString LabPartsName(const QString &id)
{
    const ExMasterData *row = Masters::GetByID(id);
    return L::S("WORD_LAB_PARTS") + " " + (row ? row->StateFromThis()->VisualStateName() : id);
}

static QString WithMost(const char *word, const QString &content, int most)
{
    return L::S(word) + " +" + content + " (Max" + QString::number(most) + ")";
}

static const QHash<QString, Name> &Names()
{
    // clang-format off
    static const QHash<QString, Name> names{
        {"Soulstone", [](const QString &n) { return L::S("WORD_NUMED_SOULSTONES", n); }},
        {"PSoulstone", [](const QString &n) { return L::S("WORD_NUMED_SOULSTONES", n); }},
        {"GoldShard", [](const QString &n) { return L::Amount(n, L::S("WORD_GOLD_SHARD")); }},
        {"FoD", [](const QString &n) { return L::Amount(n, L::S("WORD_FOD")); }},
        {"DarkStudy", [](const QString &n) { return L::Amount(n, L::S("NM-DarkStudy")); }},
        {"DriedLeaf", [](const QString &n) { return L::Amount(n, L::S("WORD_DRIEDLEAF")); }},
        {"SeasonPoint", [](const QString &n) { return L::Amount(n, L::S("WORD_DRIEDLEAF")); }},
        {"FreeCost", [](const QString &n) { return n + L::S("WORD_FREE_COST"); }},
        {"FreeCostPoss", [](const QString &n) { return L::Items(n, L::S("WORD_CONSUMABLE_FREE_COST")); }},
        {"FreeChestPoss", [](const QString &n) { return L::Items(n, L::S("WORD_CONSUMABLE_FREE_CHEST")); }},
        {"RebirthPoss", [](const QString &n) { return L::Items(n, L::S("WORD_CONSUMABLE_REBIRTH")); }},
        {"Job", [](const QString &id) { return L::S("WORD_JOB") + " " + RowName(id); }},
        {"JobSkin", [](const QString &id) { return L::S("WORD_SKIN") + " " + RowName(id); }},
        {"Amulet", [](const QString &id) { return L::S("WORD_AMULET") + " " + RowName(id); }},
        {"Food", [](const QString &id) { return L::S("WORD_CONTRACT") + " " + RowName(id); }},
        {"LabParts", LabPartsName},
        {"FreeLab", [](const QString &) { return L::S("WORD_FREE_LAB"); }},
        {"CharaCap", [](const QString &n) { return L::S("WORD_CHARA_CAP") + " +" + n; }},
        {"PartsCap", [](const QString &n) { return L::S("WORD_PARTS_CAP") + " +" + n; }},
        {"PossContractCap", [](const QString &n) { return L::S("NM-PossContractCap") + " +" + n; }},
        {"LabSet", [](const QString &n) { return L::S("WORD_LAB_SET") + "+" + n; }},
        {"BargainNum", [](const QString &n) { return L::S("WORD_BARGAIN_NUM") + " +" + QString::number(NumberEx::SafeIntParse(n) * 3); }},
        {"BargainNum+", [](const QString &n) { return L::S("WORD_BARGAIN_NUM") + " +" + QString::number(NumberEx::SafeIntParse(n)); }},
        {"DetentionMax", [](const QString &n) { return L::S("NM-PRODUCT_DETENTION_SIZE", n, Masters::Values.JailTempSlotMaxLimit); }},
        {"JailMax", [](const QString &n) { return L::S("NM-PRODUCT_JAIL_SIZE", n, Masters::Values.JailSlotMax); }},
        {"AdvPresetMax", [](const QString &n) { return WithMost("WORD_BTN_ADV_PRESET", n, Masters::Values.AdventurePresetMaxLimit); }},
        {"CMarketMax", [](const QString &n) { return WithMost("WORD_BTN_CORPSE_MARKET", n, Masters::Values.CorpseMarketLineupMaxLimit); }},
        {"TradeinMax", [](const QString &n) { return WithMost("WORD_BTN_CORPSE_TRADE", n, Masters::Values.TradeinCorpseLineupMaxLimit); }},
    };
    // clang-format on
    return names;
}

QString GiftData::GiftName() const
{
    if (const Name name = Names().value(category)) return name(content);

    const ExMasterData *row = Masters::GetByID(category);
    if (!row) return "";
    DebugHelper::L("master.MasterType = " + row->MasterType);
    if (row->MasterType == "season")
        return L::Amount(content, L::S(row->IsActiveNow() ? "WORD_EVENT_POINT" : "WORD_DRIEDLEAF"));
    if (row->MasterType == "freecurrency") return L::Items(content, ' ' + row->DispName());
    return row->NewRewardBody(1);
}
