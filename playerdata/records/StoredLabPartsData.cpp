/*
 * Makes lab parts from states and derives their ID, rarity and display text from a master row. The
 * row is looked up by ParamKey and value at each call, so a change to either gives the part
 * another row.
 */
#include "StoredLabPartsData.h"
#include "L.h"
#include "LogService.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "S.h"

DESCRIBE(StoredLabPartsData, BASE(StoredStateData), FIELDS(OpenKey, Star))
DESCRIBE(StoredJobData, BASE(MasterID), FIELDS(Remodels))

StoredLabPartsData::StoredLabPartsData() : OpenKey(S::RandomString(8)) {}

std::shared_ptr<StoredLabPartsData> StoredLabPartsData::Made(const StoredStateData &state)
{
    // The constructor gives the part its own OpenKey; beyond the three copied members, defaults
    // stay.
    auto part = std::make_shared<StoredLabPartsData>();
    part->EffectID = state.EffectID;
    part->ParamKey = state.ParamKey;
    part->value = state.value;
    return part;
}

ExMasterData *StoredLabPartsData::GetPartsMaster() const { return MasterQuery::GetLabPartsByKeyValue(ParamKey, value); }

QString StoredLabPartsData::ThisMasterID() const
{
    if (const ExMasterData *row = GetPartsMaster()) return row->ID;
    LogService::ToWarn(
        "[StoredLabPartsData.ThisMasterID] can not find Master! {0}+{1}", TextFormat::Texts(ParamKey, value));
    return "";
}

// Unlike ThisMasterID, a part without a row passes silently here, as rarity 0.
int StoredLabPartsData::ThisRarity() const
{
    const ExMasterData *row = GetPartsMaster();
    return row ? row->Rarity() : 0;
}

QString StoredLabPartsData::LabPartsRarityBody() const
{
    const int rarity = ThisRarity();
    // Rarity 3 gives three stars in the colour COLOR_LAB_PARTS_RARITY_3; 0 gives no text.
    return rarity > 0 ? L::CL(S::Repeat("★", rarity), L::S("COLOR_LAB_PARTS_RARITY_" + QString::number(rarity))) : "";
}

QString StoredLabPartsData::LabPartsMainBody(const QString &option) const
{
    const ExMasterData *job = Masters::GetByID(option);
    const QString under = job ? L::CLZ("\n" + L::S("WD-Under-Equip") + ": " + job->DispName(), "F3F", 12) : "";
    return (ThisEffect() ? VisualStateName() : EffectID) + "\n" + L::Z(LabPartsRarityBody(), 8) + under;
}
