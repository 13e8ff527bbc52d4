#pragma once
#include <QImage>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickRenderControl>
#include <QQuickRenderTarget>
#include <QQuickWindow>
#include <memory>

// Bare Qt Quick items in a window of their own, drawn as the stage is: what the game's frames are measured against.
struct BareWindow {
    explicit BareWindow(const QByteArray &qml)
    {
        window.resize(450, 800);
        window.setRenderTarget(QQuickRenderTarget::fromPaintDevice(&picture));
        component.setData("import QtQuick\n" + qml, {});
        item.reset(qobject_cast<QQuickItem *>(component.create()));
        item->setParentItem(window.contentItem());
    }
    void Draw()
    {
        control.polishItems();
        control.sync();
        control.render();
    }
    QImage picture{450, 800, QImage::Format_ARGB32_Premultiplied};
    QQuickRenderControl control;
    QQuickWindow window{&control};
    QQmlEngine engine;
    QQmlComponent component{&engine};
    std::unique_ptr<QQuickItem> item;
};
