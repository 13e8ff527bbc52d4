#include "TermStore.h"
#include "GameLanguage.h"
#include "LangManager.h"
#include "LanguageTable.h"
#include <QFile>

TermStore &TermStore::I()
{
    static TermStore store;
    return store;
}

TermStore *TermStore::create(QQmlEngine *, QJSEngine *)
{
    QQmlEngine::setObjectOwnership(&I(), QQmlEngine::CppOwnership);
    return &I();
}

TermStore::TermStore() { Reset(); }

void TermStore::Reset()
{
    terms.clear();
    parameters.clear();
    languages.clear();
    QFile builtin(":/Game/builtin.csv");
    if (!builtin.open(QIODevice::ReadOnly)) qWarning("The built-in texts are missing.");
    Import(QString::fromUtf8(builtin.readAll()).remove('\r'));  // the file as it was saved, also on Windows
    // Asking for the player's language would settle it, before the first start had offered the choice.
    SetLanguage(GameLanguage::IsChosen() ? GameLanguage::Name() : GameLanguage::OfDevice());
    Refresh();
}

// ---- tables

// "English", "English [en]"; "$" in front: not offered yet.
int TermStore::LanguageOf(const QString &header)
{
    const bool enabled = !header.startsWith('$');
    QString name = enabled ? header : header.mid(1), code;
    if (const qsizetype open = name.indexOf(" ["); open >= 0 && name.endsWith(']')) {
        code = name.mid(open + 2, name.size() - open - 3);
        name.truncate(open);
    }
    for (int i = 0; i < languages.size(); ++i)
        if (code.isEmpty() ? languages[i].Name == name : languages[i].Code == code) return i;
    languages.append({name, code, enabled});
    return languages.size() - 1;
}

QString TermStore::Import(const QString &table)
{
    const QList<QStringList> lines = LanguageTable::Read(table);
    const QStringList header = lines.value(0);
    if (header.size() < 2 || header[0] != "Key")
        return "Bad Spreadsheet Format.\nFirst columns should be 'Key', 'Type' and 'Desc'";

    int typeColumn = -1, descColumn = -1, first = 1;
    for (int column = 1; column <= 2 && header.size() > column + 1; ++column) {
        if (header[column] == "Type") typeColumn = column;
        else if (header[column] == "Desc" || header[column] == "Description") descColumn = column;
        else continue;
        first = column + 1;
    }
    QList<int> places;  // of the columns' languages; -1: ignored
    for (int column = first; column < header.size(); ++column)
        places.append(header[column].isEmpty() ? -1 : LanguageOf(header[column]));

    for (const QStringList &line : lines.mid(1)) {
        QString key = line[0];
        const QString variant = LanguageTable::TakeVariant(key);
        key = LanguageTable::NormalKey(key);
        if (key.isEmpty()) continue;
        Term &term = terms[key];
        if (typeColumn > 0 && line.size() > typeColumn) term.Type = line[typeColumn];
        if (descColumn > 0 && line.size() > descColumn) term.Desc = line[descColumn];
        QStringList &texts = variant.isEmpty() ? term.Texts : terms[key + '[' + variant + ']'].Texts;
        for (int column = first; column < line.size() && column < header.size(); ++column) {
            const int place = places[column - first];
            const QString &cell = line[column];
            if (place < 0 || cell.isEmpty()) continue;
            if (texts.size() <= place) texts.resize(place + 1);
            texts[place] = cell == "-" ? QString("") : cell;  // null: nothing was ever written there
        }
    }
    return {};
}

// ---- reading

const TermStore::Term *TermStore::Find(const QString &key) const
{
    const auto found = terms.constFind(key);
    return found == terms.constEnd() ? nullptr : &*found;
}

int TermStore::PlaceOf(const QString &name) const
{
    for (int i = 0; i < languages.size(); ++i)
        if (languages[i].Name == name) return i;
    return 0;
}

QString TermStore::Text(const QString &key, const QString &name) const
{
    const Term *term = Find(key);
    if (!term) return QString();
    const QString &wanted = name.isEmpty() ? language : name;
    const QString text = term->Texts.value(PlaceOf(wanted));
    // A language that somebody has just begun speaks English where it has no words yet.
    return text.isNull() && wanted != "Japanese" ? term->Texts.value(PlaceOf("English")) : text;
}

const QString *TermStore::Parameter(const QString &key) const
{
    const auto found = parameters.constFind(key);
    return found == parameters.constEnd() ? nullptr : &*found;
}

void TermStore::SetLanguage(const QString &name) { language = name; }

void TermStore::Refresh()
{
    parameters.removeIf([this](const auto &each) { return terms.contains(each.key()); });
    ++revision;
    emit changed();
}

QString TermStore::Read(const QString &key) const { return LangManager::GetString(key); }
