#pragma once
#include <QPointer>
#include <QQmlComponent>
#include <QQuickItem>

// Copies of template objects. A template is a QML component: `Component { id: row; GridRoomRow { … } }` in a scene, or
// a file of the game's module by name.
class Template {
public:
    static QQmlComponent *ByName(
        const QString &fileName);  // "RoomRow" -> RoomRow.qml; none with a warning when missing

    // A new object under the parent, awake (and enabled when active) when the call returns.
    static QQuickItem *Create(QQmlComponent *component, QQuickItem *parent);

    // Pooled copies: always active, at the template's own place, reused when one was returned. Those keep their old
    // state.
    static QQuickItem *Take(QQmlComponent *component, QQuickItem *parent);
    static void Return(QQuickItem *copy);  // deactivated, under the pool's own holder; foreign objects only warn
};
