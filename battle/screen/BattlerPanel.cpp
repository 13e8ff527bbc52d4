#include "BattlerPanel.h"

BattleScreen::BattleScreen() { shown = this; }
BattleScreen::~BattleScreen()
{
    if (shown == this) shown = nullptr;
}
BattleScreen *BattleScreen::Shown() { return shown; }
