#include "ScreenTest.h"

using BattleLogTest = ScreenTest;

TEST_F(BattleLogTest, TellsWhatMadeABlowOrAStateSure)
{
    // clang-format off
    const struct { void (*Before)(const Fighter &hero, const Fighter &foe); const char *Line; } rows[] = {
        {AFTER(Give(hero, "Sniper")), "Guaranteed hit (Sniper)"},
        {AFTER(SetRoom("RoomNarrow")), "Guaranteed hit (Narrow)"},
        {AFTER(hero->LastMod = "Aimed"), "Guaranteed hit (aimed)"},   // out of the name's pattern "{0} (aimed)"
    };
    // clang-format on
    for (const auto &[before, line] : rows) {
        Begin();
        before(hero, foe);
        hero->CalcedHitrate({.Accuracy = 5}, *foe);
        EXPECT_EQ(Run::CurrentChara->BattleLogList.first()->Body.toStdString(), line);
        TearDown();
        SetUp();
    }
}
