#pragma once

class ExMasterData;

// What event scenes and classic events both do to the run being played. Each tells of it in its own words.
namespace EventEffects {

bool StripRandomEquip();  // of its states, name and legend; no when nothing is worn
void RemoveBattlesAhead();
bool GrantAmulet(const ExMasterData &amulet);  // no for one that the player owns: its price is paid out
void GrantContract(const ExMasterData &contract);
const ExMasterData *DrawLabPart(bool isRare);  // raises when there is none

}
