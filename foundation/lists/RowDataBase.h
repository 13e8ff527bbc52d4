#pragma once
#include <QPointer>
#include <QQuickItem>
#include <functional>
#include <memory>

// A record that a list panel shows as one row. Screens derive their own.
struct RowDataBase {
    virtual ~RowDataBase() = default;

    QPointer<QQuickItem> Parent;                          // the row that shows it
    std::function<void(bool, RowDataBase *)> OnTapEvent;  // gets true and the record
};

template<class T> using RowList = QList<std::shared_ptr<T>>;
