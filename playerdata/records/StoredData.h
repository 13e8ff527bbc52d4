#pragma once
#include "Json.h"
#include <QHash>
#include <QList>
#include <QVariant>
#include <memory>

// Saved records are heap objects with shared ownership: identity decides, so a list holds the very object that other
// places hold too.
template<class T> using Records = QList<std::shared_ptr<T>>;

// Base of the saved records. Values kept here live only while the program runs.
struct StoredData {
    virtual ~StoredData() = default;
    virtual QString StoredJson() const { return "{}"; }  // the text that a save holds: every RECORD has its own
    void SetLogger() { Logging = true; }
    QString GetTempString(const QString &key) const { return tempValues.value(key).toString(); }
    double GetTempNumber(const QString &key) const { return tempValues.value(key).toDouble(); }
    void SetTempValue(const QString &key, const QVariant &value) { tempValues[key] = value; }

protected:
    bool Logging = false;

private:
    QHash<QString, QVariant> tempValues;
};

// A record with an identity of its own.
struct UniqueStoredData : StoredData {
    QString OpenKey;
    RECORD
};
