#pragma once
#include <QString>

class ExMasterData;

// What the encyclopedia says about an entry: a text for a skill, a document (DataRowCommmonPrefab) for the others.
struct DictPages {
    static QString Skill(const ExMasterData &skill);  // with all that its bonus levels add
    static QString Enemy(const ExMasterData &enemy);
    static QString Job(const ExMasterData &job);
    static QString Skin(const ExMasterData &skin);
    static QStringList Skills(const ExMasterData &holder);  // rows for any document: each skill tells what it does
};
