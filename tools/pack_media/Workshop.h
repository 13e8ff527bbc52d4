#pragma once
#include <QByteArray>
#include <QString>
#include <functional>
#include <vector>

// One file to deliver, and everything that its content depends on.
struct Order {
    QString File;  // below the folder that is packed
    QByteArray Recipe;
    std::function<QByteArray()> Make;  // the bytes; none when it can't
};

// Makes, in parallel, what is missing or has another recipe than last time, and removes what nobody orders any more.
struct Workshop {
    QString Folder;
    QString MadeFile;  // remembers the recipes between two runs
    QString Store;     // finished work that all checkouts of this machine share
    QByteArray Style;  // of this program itself: another one makes everything anew

    void Deliver(const std::vector<Order> &orders) const;  // raises PackError
};
