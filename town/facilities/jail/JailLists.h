#pragma once
#include "StoredJailData.h"
#include "UserData.h"

// Corpses in the pick-one dialog. The answer is the chosen corpse, or none after a cancel.
namespace JailLists {

using Corpses = Records<StoredJailData>;
using OnChosen = std::function<void(const UserData::Corpse &)>;

// These close with any answer.
void OpenJail(const OnChosen &answer);
void OpenDetention(const OnChosen &answer);
void OpenMaterials(const Corpses &materials, const OnChosen &answer);
void OpenOffers(const Corpses &candidates, const OnChosen &answer);

// These stay open on a choice; a cancel closes them and is no answer.
void OpenMarket(const OnChosen &answer);
void OpenRequests(const OnChosen &answer);

}
