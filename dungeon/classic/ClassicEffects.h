#pragma once
#include "BattleKeys.h"
#include <QString>
#include <optional>

// What accepting a classic room event does to the run being played, for those that take more than a line.
namespace Classic {

struct Result {
    QString Body;
    const char *ImageKey = "WORD_IMAGE_GRAVE";  // a text's key; "" for no picture
};
using Outcome = std::optional<Result>;  // none: another event has taken its place

void AddState(ParamKey key, double value, int turns = 25);
void AddLastingState(ParamKey key, double value);
void Blast();   // never kills
void FillHP();  // never wakes the dead
QString PowerUp(const char *textKey);

Outcome Heal();
Outcome Light();
Outcome Glyph();
Outcome Lithograph();
Outcome Chest();

// Meetings on the way to a job, each by how often it has been answered.
void MeetSaint();
void MeetDragoon();
void MeetDarkElf();

}
