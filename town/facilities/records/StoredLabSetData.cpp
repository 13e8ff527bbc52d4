#include "StoredLabSetData.h"
#include "ExMasterData.h"
#include "NumberEx.h"
#include "S.h"
#include "StoredUserData2.h"
#include "UserData.h"

DESCRIBE(StoredLabSetData, FIELDS(Name, SetContent))

void StoredLabSetData::SetLabPartsSet(const Records<StoredLabPartsData> &parts)
{
    SetContent.clear();
    int index = 0;
    for (const auto &part : parts) SetContent.Gain(S::F("{2}:{0}:{1}", part->ParamKey, part->value, index++));
}

static Records<StoredLabPartsData> Matching(const StringSet &entries, Records<StoredLabPartsData> stored)
{
    Records<StoredLabPartsData> found;
    for (const QString &entry : entries) {
        const QStringList fields = entry.split(':');
        const double value = NumberEx::SafeDoubleParse(fields.last());
        const auto match = std::find_if(stored.begin(), stored.end(),
            [&](const auto &part) { return part->ParamKey == fields.value(1) && part->value == value; });
        if (match == stored.end()) continue;
        found.append(*match);
        stored.erase(match);
    }
    return found;
}

Records<StoredLabPartsData> StoredLabSetData::GetPossLabPartsSet() const
{
    return Matching(SetContent, UserData::ThisData()->PossLabParts);
}

static Records<StoredLabPartsData> PartsOn(const ExMasterData *job)
{
    const auto record = UserData::ThisData()->JobDataByID(job->ID);
    return record ? record->Remodels : Records<StoredLabPartsData>();
}

int StoredLabSetData::CountForJob(const ExMasterData *job) const
{
    return int(Matching(SetContent, UserData::ThisData()->PossLabParts + PartsOn(job)).size());
}

bool StoredLabSetData::HasNothingFor(const ExMasterData *job) const
{
    const auto worn = PartsOn(job);
    const int ready = CountForJob(job);
    return ready == 0 || (ready == worn.size() && ready == Matching(SetContent, worn).size());
}

void StoredLabSetData::EquipThis(const ExMasterData *job) const
{
    UserData::RemoveAllPartsFromJob(job->ID);
    for (const auto &part : GetPossLabPartsSet()) {
        UserData::EquipPartsToJob(job->ID, part);
        UserData::LostLabParts(part);
    }
}
