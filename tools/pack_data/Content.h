#pragma once
#include "Csv.h"
#include <QMap>
#include <QSet>

// What the designers delivered, as read from the content folder, with the look-ups that the checks need.
class Content {
public:
    struct Text {
        QString File;
        int Line = 0;
        QMap<QString, QString> By;
    };  // by language name

    Content(const QString &folder, Report &report);

    const Sheet &Table(const QString &name) const;  // one without rows when it wasn't delivered
    const Sheet::Row *Find(const QString &table, const QString &id) const;
    QString TableOf(const QString &id) const;  // "" for an ID that no row has
    bool HasText(const QString &key) const;

    // A language that has every text; in the others the game shows English where one is missing.
    static bool IsWhole(const QString &language) { return language == "English" || language == "Japanese"; }
    static const QSet<QString> &Words(const QString &list);  // from words.txt

    QString Folder;
    QMap<QString, Sheet> Tables;
    QSet<QString> EffectKeys;  // the ParamKey of every effect row
    QStringList Languages;
    QMap<QString, Text> Texts;
    QSet<QString> Icons, Pictures, Sounds, Documents;  // asset keys
    bool KnowsPictures = false, KnowsSounds = false;   // lists were delivered, so names can be checked

private:
    void ReadTables(Report &report);
    void ReadTexts(Report &report);
    void ReadPictures(Report &report);
    void FillFigures(Report &report);          // "{=Column}" in a text stands for a figure of its row
    QHash<QString, QPair<QString, int>> rows;  // ID -> table, index
};
