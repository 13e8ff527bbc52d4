/*
 * Makes an item's content at most once: when the item shows, or when Providing finds it by a class
 * name and the caller goes on to Made.
 */
#include "OnDemand.h"
#include "Template.h"

static QList<QPointer<OnDemand>> living;

OnDemand::OnDemand(QQuickItem *parent) : QQuickItem(parent) { living.append(this); }

OnDemand::~OnDemand()
{
    // SceneObject::End may have cleared the pointers to this item already, so its own entry can
    // read as null here.
    living.removeIf([this](const auto &other) { return !other || other == this; });
}

QQuickItem *OnDemand::Made()
{
    // Set before the creation, so that a call from within it doesn't make the content again.
    if (!std::exchange(begun, true)) Template::Create(content, this);
    return childItems().value(0);
}

OnDemand *OnDemand::Providing(const char *className)
{
    for (const auto &object : std::as_const(living))
        if (object && object->provides.contains(QLatin1String(className))) return object;
    return nullptr;
}

void OnDemand::componentComplete()
{
    QQuickItem::componentComplete();
    if (isVisible() && provides.isEmpty()) Made();
}

void OnDemand::itemChange(ItemChange change, const ItemChangeData &data)
{
    QQuickItem::itemChange(change, data);
    // It also counts as visible at the moment when its hidden parent is deleted.
    if (change == ItemVisibleHasChanged && isComponentComplete() && isVisible() && parentItem()) Made();
}
