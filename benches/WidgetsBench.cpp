/*
 * Compares the game's own widgets with plain Qt Quick items: first creating a hundred rows of
 * each, then drawing a resting scene against a bare window in which one item changes. Both open
 * the stage before they make components, because these need its engine, and close it after the
 * measurement.
 */
#include "BareWindow.h"
#include "Bench.h"
#include "LongestFrame.h"
#include "Scenes.h"
#include "Stage.h"
#include "Template.h"

namespace {

// The engine is the parent and deletes the component, so callers don't. The address gives the text
// a place from which relative names are resolved.
QQmlComponent *Written(const char *qml)
{
    auto *component = new QQmlComponent(Stage::I().Engine(), Stage::I().Engine());
    component->setData(QByteArray("import QtQuick\nimport Game\n") + qml, QUrl("qrc:/Game/Bench.qml"));
    return component;
}

double Rows()
{
    Stage::I().Open({.Headless = true, .RootLayer = ""});
    // The holder lives for one round, so rows don't pile up on the canvas from round to round.
    const auto hundred = [](QQmlComponent *row) {
        QQuickItem holder(Stage::I().Canvas());
        for (int i = 0; i < 100; ++i) Template::Create(row, &holder);
    };
    QQmlComponent *ours = Written("Item { GameLabel { text: 'Johann' } GameLabel { text: '墓掘り' } Picture { icon: "
                                  "'ui_back' } GameButton { text: 'Go' } }");
    QQmlComponent *bare = Written("Item { Text { text: 'Johann' } Text { text: '墓掘り' } Image {} MouseArea { "
                                  "Rectangle {} Text { text: 'Go' } } }");
    const double ratio = Bench::Ratio([&] { hundred(ours); }, [&] { hundred(bare); });
    Stage::I().Close();
    return ratio;
}

double Resting()
{
    Stage::I().Open({.Headless = true});
    Scenes::I().Load("gallery");
    Stage::I().Step(120);
    BareWindow bare("Rectangle { width: 100; height: 50 }");
    const auto redraw = [&, frames = 0]() mutable {
        for (int i = 0; i < 20; ++i) {
            // The colour changes each time, red on odd and blue on even frames, because setting
            // the same colour again would leave nothing to redraw. The counter lives in the
            // function object and goes on between calls.
            bare.item->setProperty("color", QColor(++frames % 2 ? Qt::red : Qt::blue));
            bare.Draw();
        }
    };
    const double ratio = Bench::Ratio([] { DrawFrames(20); }, redraw, 51);
    Stage::I().Close();
    return ratio;
}

}  // namespace

BENCH_ROW("screens: a hundred rows of two labels, a picture and a button, to bare items", 4, Rows)
BENCH_ROW("screens: a frame of a resting scene, to a bare window redrawing one item", 1.5, Resting)
