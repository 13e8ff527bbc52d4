#pragma once
#include <QList>
#include <memory>

// Damaged saves have lists with missing records; every rule relies on lists without them.
template<class... T> void CloseGaps(QList<std::shared_ptr<T>> &...lists) { (lists.removeAll(nullptr), ...); }
