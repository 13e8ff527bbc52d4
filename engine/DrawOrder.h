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

// Whether a is drawn over b.
inline bool IsAbove(const QQuickItem *a, const QQuickItem *b)
{
    QList<const QQuickItem *> pathA, pathB;  // from the root
    for (; a; a = a->parentItem()) pathA.prepend(a);
    for (; b; b = b->parentItem()) pathB.prepend(b);
    int i = 0;
    while (i < pathA.size() && i < pathB.size() && pathA[i] == pathB[i]) ++i;
    if (i == 0 || i == pathA.size() || i == pathB.size()) return false;
    const QList<QQuickItem *> order = DrawnChildren(pathA[i - 1]);
    const auto place = [&](const QQuickItem *item) { return order.indexOf(const_cast<QQuickItem *>(item)); };
    return place(pathA[i]) > place(pathB[i]);
}
