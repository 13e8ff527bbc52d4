#include "Bench.h"
#include "Frame.h"
#include "Scenes.h"
#include "Stage.h"
#include "Template.h"
#include <QQuickRenderControl>
#include <QQuickRenderTarget>
#include <QQuickWindow>

namespace {

QQmlComponent *Written(const char *qml)
{
    auto *component = new QQmlComponent(Stage::I().Engine(), Stage::I().Engine());
    component->setData(QByteArray("import QtQuick\nimport Game\n") + qml, QUrl("qrc:/Game/Bench.qml"));
    return component;
}

double Rows()
{
    Stage::I().Open({.Headless = true, .RootLayer = ""});
    const auto hundred = [](QQmlComponent *row) {
        QQuickItem holder(Stage::I().Canvas());
        for (int i = 0; i < 100; ++i) Template::Create(row, &holder);
    };
    QQmlComponent *ours = Written("Item { GameLabel { text: 'Johann' } GameLabel { text: '墓掘り' } Picture { icon: 'ui_back' } GameButton { text: 'Go' } }");
    QQmlComponent *bare = Written("Item { Text { text: 'Johann' } Text { text: '墓掘り' } Image {} MouseArea { Rectangle {} Text { text: 'Go' } } }");
    const double ratio = Bench::Ratio([&] { hundred(ours); }, [&] { hundred(bare); });
    Stage::I().Close();
    return ratio;
}

// One item that changes its colour in a window of its own, drawn as the stage is.
struct BareWindow {
    BareWindow()
    {
        window.resize(450, 800);
        window.setRenderTarget(QQuickRenderTarget::fromPaintDevice(&picture));
        component.setData("import QtQuick\nRectangle { width: 100; height: 50 }", {});
        item.reset(qobject_cast<QQuickItem *>(component.create()));
        item->setParentItem(window.contentItem());
    }
    void Frame()
    {
        item->setProperty("color", QColor(++frames % 2 ? Qt::red : Qt::blue));
        control.polishItems();
        control.beginFrame();
        control.sync();
        control.render();
        control.endFrame();
    }
    QImage picture{450, 800, QImage::Format_ARGB32_Premultiplied};
    QQuickRenderControl control;
    QQuickWindow window{&control};
    QQmlEngine engine;
    QQmlComponent component{&engine};
    std::unique_ptr<QQuickItem> item;
    int frames = 0;
};

double Resting()
{
    Stage::I().Open({.Headless = true});
    Scenes::I().Load("first");
    Stage::I().Step(120);
    BareWindow bare;
    const double ratio = Bench::Ratio([] { for (int i = 0; i < 20; ++i) { Stage::I().Step(); Stage::I().Draw(); } },
                                      [&] { for (int i = 0; i < 20; ++i) bare.Frame(); }, 51);
    Stage::I().Close();
    return ratio;
}

} // namespace

BENCH_ROW("screens: a hundred rows of two labels, a picture and a button, to bare items", 4, Rows)
BENCH_ROW("screens: a frame of the resting first scene, to a bare window redrawing one item", 1.5, Resting)
