#pragma once
#include "Stage.h"
#include <gtest/gtest.h>

// A case with the stage open, without a display: frames are driven by hand, every saved file lies in a folder of its
// own.
class StageTest : public testing::Test {
public:
    static QQuickItem *Make(const char *qml);  // an object from QML text, awake when the call returns

protected:
    void SetUp() override { Stage::I().Open({.Headless = true, .RootLayer = ""}); }
    void TearDown() override { Stage::I().Close(); }
};
