/*
 * Creates, places and removes scene items for callers that hold only a template and a parent.
 * Pooled copies come from Template::Take and go back through Despawn, while the unpooled variants
 * use Template::Create. Methods that add at the parent's corner reset the position afterwards; the
 * others leave it as the template gives it.
 */
#include "GOHelper.h"
#include "PointerInput.h"
#include "SceneObject.h"
#include "Stage.h"
#include "Template.h"

QQuickItem *GOHelper::AddLoadedUI(QQmlComponent *Prefab, QQuickItem *parent) { return Template::Take(Prefab, parent); }

QQuickItem *GOHelper::AddNewUI(QQmlComponent *Prefab, QQuickItem *parent)
{
    QQuickItem *copy = Template::Take(Prefab, parent);
    if (copy) copy->setPosition({});
    return copy;
}

QQuickItem *GOHelper::AddNewPrefab(QQmlComponent *Prefab, QQuickItem *parent) { return AddNewUI(Prefab, parent); }

void GOHelper::AddNewPrefabAsync(QQmlComponent *Prefab, QQuickItem *parent, const OnMade &OnEnd)
{
    // Nothing is deferred: OnEnd runs before this method returns, and it also gets a null copy
    // when none was made.
    QQuickItem *copy = AddNewPrefab(Prefab, parent);
    if (OnEnd) OnEnd(copy);
}

QQuickItem *GOHelper::AddNewUI(QQuickItem *parent)
{
    auto *made = new QQuickItem(parent);
    made->setParentItem(parent);
    return made;
}

// Takes its arguments by value because they must outlive the call that starts the routine. The
// QPointers become null if the template or the parent is destroyed between the frames.
static Routine MakeOverFrames(QPointer<QQmlComponent> Prefab, QPointer<QQuickItem> parent, GOHelper::OnMade OnEndAct)
{
    co_await NextFrame();
    const QPointer<QQuickItem> copy = parent ? GOHelper::AddNewUI(Prefab, parent) : nullptr;
    // The copy spends one frame inactive before it is shown. If the parent or the copy disappears
    // meanwhile, OnEndAct isn't called.
    SceneObject::SetActive(copy, false);
    co_await NextFrame();
    SceneObject::SetActive(copy, true);
    if (copy && OnEndAct) OnEndAct(copy);
}

Routine GOHelper::AddNewUIAsync(QQmlComponent *Prefab, QQuickItem *parent, OnMade OnEndAct)
{
    return MakeOverFrames(Prefab, parent, std::move(OnEndAct));
}

QQuickItem *GOHelper::AddUnstockedUI(QQmlComponent *Prefab, QQuickItem *parent)
{
    return Template::Create(Prefab, parent);
}

QQuickItem *GOHelper::AddUnpooledUI(QQmlComponent *Prefab, QQuickItem *parent)
{
    QQuickItem *copy = Template::Create(Prefab, parent);
    if (copy) copy->setPosition({});
    return copy;
}

void GOHelper::Despawn(QQuickItem *object) { Template::Return(object); }

void GOHelper::DespawnAllTransforms(const QList<QQuickItem *> &objects)
{
    for (QQuickItem *object : objects) Despawn(object);
}

void GOHelper::DespawnAllChildren(const QQuickItem *object) { DespawnAllTransforms(SceneObject::Children(object)); }

void GOHelper::RemoveAllChildren(const QQuickItem *object)
{
    for (QQuickItem *child : SceneObject::Children(object)) SceneObject::Destroy(child);
}

void GOHelper::InactiveAllChildren(const QQuickItem *object)
{
    for (QQuickItem *child : SceneObject::Children(object)) SceneObject::SetActive(child, false);
}

void GOHelper::SetParent(QQuickItem *object, QQuickItem *parent) { SceneObject::SetParent(object, parent); }

QPointF GOHelper::MouseRelatedPosition()
{
    const QSizeF screen = Stage::I().Canvas()->size();
    const QPointF pointer = PointerInput::Position();
    // The width follows the screen's shape at height 800. On a 1920 x 1200 canvas it is 1280, so a
    // pointer at (480, 300) gives x = 320 - 640 = -320 and y = 400 - 200 = 200.
    const double width = screen.width() / screen.height() * 800;
    return {pointer.x() / screen.width() * width - width / 2, 400 - pointer.y() / screen.height() * 800};
}
