#pragma once
#include "Routine.h"
#include <QList>
#include <QPointF>
#include <functional>

class QQmlComponent;
class QQuickItem;

// Places copies of template objects under a parent, most of them from the object pool, and removes them again.
class GOHelper {
public:
    using OnMade = std::function<void(QQuickItem *)>;

    // Pooled copies, active, at the parent's corner
    static QQuickItem *AddNewPrefab(QQmlComponent *Prefab, QQuickItem *parent);
    static void AddNewPrefabAsync(QQmlComponent *Prefab, QQuickItem *parent, const OnMade &OnEnd);  // at once, too
    static QQuickItem *AddNewUI(QQmlComponent *Prefab, QQuickItem *parent);
    static QQuickItem *AddNewUI(QQuickItem *parent);                            // an empty object, not pooled
    static QQuickItem *AddLoadedUI(QQmlComponent *Prefab, QQuickItem *parent);  // keeps the template's place and size
    static Routine AddNewUIAsync(QQmlComponent *Prefab, QQuickItem *parent, OnMade OnEndAct);  // over two frames

    // Copies of their own
    static QQuickItem *AddUnpooledUI(QQmlComponent *Prefab, QQuickItem *parent);
    static QQuickItem *AddUnstockedUI(
        QQmlComponent *Prefab, QQuickItem *parent);  // keeps the template's place and size

    // Back to the pool
    static void Despawn(QQuickItem *object);
    static void DespawnAllTransforms(const QList<QQuickItem *> &objects);
    static void DespawnAllChildren(const QQuickItem *object);

    static void RemoveAllChildren(const QQuickItem *object);  // destroys them
    static void InactiveAllChildren(const QQuickItem *object);
    static void SetParent(QQuickItem *object, QQuickItem *parent);  // keeps its place on the screen

    // The pointer on a screen 800 high, from its middle, y upwards.
    static QPointF MouseRelatedPosition();
};
