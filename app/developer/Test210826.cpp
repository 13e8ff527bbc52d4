/*
 * Carries values from a backup into the current state of a save, for lab parts and for contracts.
 * Both methods read two JSON lists, match their entries by OpenKey, change the current entries in
 * place and return the current list as JSON. Entries that only the backup has are not brought
 * back.
 */
#include "Test210826.h"
#include "DebugHelper.h"
#include "L.h"
#include "StoredContractData.h"
#include "StoredLabPartsData.h"
#include "S.h"
#include <algorithm>

template<class List, class Field> static auto Find(const List &list, Field field, const QString &key)
{
    const auto found = std::ranges::find_if(list, [&](const auto &entry) { return (*entry).*field == key; });
    // With duplicate keys the first entry wins; nullptr means that none has the key.
    return found == list.end() ? nullptr : *found;
}

template<class List> static QString Finish(const List &list)
{
    const QString json = S::ToJson(list);
    DebugHelper::L("Successful!");
    DebugHelper::L(json);
    return json;
}

QString Test210826::DoMoveParts()
{
    const auto before = S::FromJson<Records<StoredLabPartsData>>(backup);
    const auto now = S::FromJson<Records<StoredLabPartsData>>(current);
    for (const auto &part : now) {
        // Parts whose master row is found stay untouched; only the others take key and value from
        // the backup.
        if (part->GetPartsMaster()) continue;
        const auto known = Find(before, &StoredLabPartsData::OpenKey, part->OpenKey);
        if (!known) continue;
        part->ParamKey = known->ParamKey;
        part->value = known->value;
    }
    return Finish(now);
}

QString Test210826::DoMoveFoods()
{
    const auto before = S::FromJson<Records<StoredContractData>>(backup);
    const auto now = S::FromJson<Records<StoredContractData>>(current);
    for (const auto &contract : now) {
        const auto known = Find(before, &StoredContractData::OpenKey, contract->OpenKey);
        if (!known) continue;
        for (const auto &state : contract->States) {
            const auto older = Find(known->States, &StoredStateData::ParamKey, state->ParamKey);
            // States are matched by ParamKey within the contract. One that the backup lacks, or
            // that is equal there, is left alone and not logged.
            if (!older || older->value == state->value) continue;
            // Logged before the assignment, while the current value is still there to show: 3 now
            // and 5 in the backup read "3->5".
            DebugHelper::L(L::F(
                "[DoMoveFoods] @{0}.{1} = {2}->{3}", contract->OpenKey, state->ParamKey, state->value, older->value));
            state->value = older->value;
        }
    }
    return Finish(now);
}
