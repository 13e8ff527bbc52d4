// The yardstick of the start: a Qt Quick window that shows one line of text and ends with its first picture.
#include <QGuiApplication>
#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickItem>
#include <QQuickRenderControl>
#include <QQuickRenderTarget>
#include <QQuickWindow>

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(argc, argv);
    QImage picture(450, 800, QImage::Format_ARGB32_Premultiplied);
    QQuickRenderControl control;
    QQuickWindow window(&control);
    window.resize(450, 800);
    window.setRenderTarget(QQuickRenderTarget::fromPaintDevice(&picture));
    QQmlEngine engine;
    QQmlComponent component(&engine);
    component.setData("import QtQuick\nText { text: 'Who goes down? 降りるのは誰？'; color: 'white' }", {});
    auto *text = qobject_cast<QQuickItem *>(component.create());
    if (!text) return 1;
    text->setParentItem(window.contentItem());
    control.polishItems();
    control.sync();
    control.render();
    return picture.pixelColor(0, 0).isValid() ? 0 : 1;
}
