#pragma once
#include <QQuickItem>
#include <algorithm>

// The item's children as they are drawn: the last one lies on top.
inline QList<QQuickItem *> DrawnChildren(const QQuickItem *item)
{
    QList<QQuickItem *> children = item->childItems();
    std::stable_sort(children.begin(), children.end(), [](const auto *a, const auto *b) { return a->z() < b->z(); });
    return children;
}
