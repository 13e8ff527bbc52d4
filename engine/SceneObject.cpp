#include "SceneObject.h"
#include <QQuickWindow>
#include <private/qquickitem_p.h>

static QList<QQuickItem *> destroyed;

void SceneObject::SetActive(QQuickItem *object, bool active)
{
    if (object) object->setVisible(active);
}

bool SceneObject::IsActiveSelf(const QQuickItem *object)
{
    // `visible` answers for the parents too; the item's own switch has no public name.
    return object && QQuickItemPrivate::get(const_cast<QQuickItem *>(object))->explicitVisible;
}

bool SceneObject::IsActive(const QQuickItem *object) { return object && object->isVisible(); }

QList<QQuickItem *> SceneObject::Children(const QQuickItem *object)
{
    return object ? object->childItems() : QList<QQuickItem *>();
}

void SceneObject::SetParent(QQuickItem *object, QQuickItem *parent)
{
    if (!object || !parent) return;
    const QPointF place = parent->mapFromItem(object, QPointF());
    object->setParent(parent);
    object->setParentItem(parent);
    object->setPosition(place);
}

QList<Behaviour *> SceneObject::Behaviours(const QQuickItem *object)
{
    QList<Behaviour *> found;
    if (!object) return found;
    for (QObject *child : object->children())
        if (auto *behaviour = qobject_cast<Behaviour *>(child)) found.append(behaviour);
    return found;
}

void SceneObject::Adopt(Behaviour *behaviour) { behaviour->componentComplete(); }

// References must read as none from now on, though the object lives until the end of the frame.
static void ForgetReferences(QObject *object)
{
    QtSharedPointer::ExternalRefCountData *references = QtSharedPointer::ExternalRefCountData::getAndRef(object);
    references->strongref.storeRelaxed(0);
    if (!references->weakref.deref()) delete references;
}

void SceneObject::End(QQuickItem *object)
{
    for (Behaviour *behaviour : Behaviours(object)) behaviour->End();
    for (QQuickItem *child : object->childItems()) End(child);
    for (Behaviour *behaviour : Behaviours(object)) ForgetReferences(behaviour);
    // A repeater's delegate has no owner but a reference in its model, which must hold for the model to free both.
    if (object->parent() || !object->parentItem()) ForgetReferences(object);
    else object->setParent(object->parentItem());
    object->blockSignals(true);  // its bindings have no scene to ask any more, whatever is taken apart from now on
}

void SceneObject::Destroy(QQuickItem *object)
{
    if (!object || destroyed.contains(object)) return;
    object->setVisible(false);
    QQuickItem *writing = object->window() ? object->window()->activeFocusItem() : nullptr;
    if (writing == object || object->isAncestorOf(writing))  // Qt doesn't find it after End, nor the scopes around it
        for (QQuickItem *item = writing; item != object->parentItem(); item = item->parentItem()) item->setFocus(false);
    End(object);
    object->setParentItem(nullptr);
    object->setParent(nullptr);
    destroyed.append(object);
}

void SceneObject::DeleteDestroyed()
{
    while (!destroyed.isEmpty()) delete destroyed.takeLast();
}
