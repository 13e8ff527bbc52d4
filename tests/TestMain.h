#pragma once
#include "ExpectedFailure.h"
#include "FreshMachine.h"
#include "Stage.h"
#include <gtest/gtest.h>

// A case with the stage open, without a display: frames are driven by hand, every saved file lies in a folder of its
// own.
class StageTest : public testing::Test {
public:
    static QQuickItem *Make(const char *qml);  // an object from QML text, awake when the call returns

    // ---- a player's eyes and hands. Things are named by objectName; "jail/close" is "close" somewhere inside "jail".

    // One that shows: the first as one reads; of stacked ones the topmost.
    static QQuickItem *Find(const QString &path);
    static bool Shows(const QString &path) { return Find(path); }
    static void Tap(
        QQuickItem *item);  // it must show; it is scrolled to, read and tapped, and what follows has settled
    static void Tap(const char *path);
    static void Back();                                            // the back key
    static void Settle();                                          // a fade has come and gone, lists are filled
    static bool IsCovered();                                       // by a fade or the loading overlay
    static QString State();                                        // of the scene's state graph
    static bool Reach(const QString &state, double seconds = 60);  // false when the time ran out
    static QString Question();                                     // what the open dialog says; empty without one
    static QString Message();
    static QStringList NewSounds();               // since the last call
    static void Answer(bool ok);                  // the question, else the message
    static void Photograph(const QString &name);  // into pictures/ of the build folder

protected:
    void SetUp() override { Stage::I().Open({.Headless = true, .RootLayer = ""}); }
    void TearDown() override { Stage::I().Close(); }
};
