#pragma once
#include <QByteArray>
#include <QString>
#include <functional>
#include <vector>

// One file to deliver, and everything that its content depends on.
struct Order {
    QString File;                                       // below the folder that is packed
    QByteArray Recipe;
    std::function<void(const QString &path)> Make;
};

// Makes, in parallel, what is missing or has another recipe than last time, and removes what nobody orders any more.
// `madeFile` remembers the recipes between two runs. Raises PackError.
void Deliver(const std::vector<Order> &orders, const QString &folder, const QString &madeFile);
