#pragma once
#include <QHash>
#include <QObject>
#include <QQmlEngine>
#include <QStringList>

// Every text of the game by key and language. It begins with the terms built into the program, so that dialogs speak
// before any content is there; the designers' tables are merged over them.
//
// Stored texts hold the tables' own marks; LangManager::GetString (L::S) reads them. QML reads through L.qml.
class TermStore : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(int revision READ Revision NOTIFY changed)

public:
    static TermStore &I();
    static TermStore *create(QQmlEngine *, QJSEngine *);

    struct Term {
        QString Type, Desc;  // for the translators
        QStringList Texts;   // by language
    };
    struct Language {
        QString Name, Code;
        bool Enabled;
    };

    // Merges a table: a filled cell replaces the text, an empty one keeps it, "-" empties it. "" or why it was refused.
    QString Import(const QString &table);

    bool Has(const QString &key) const { return terms.contains(key); }
    QStringList Keys() const { return terms.keys(); }
    const Term *Find(const QString &key) const;
    // "": the current language. Where a further language has no text, the English one.
    QString Text(const QString &key, const QString &language = "") const;

    const QList<Language> &Languages() const { return languages; }
    void SetLanguage(const QString &name);  // one that the tables don't have reads as the first

    // "{[KEY]}" in a text stands for such a parameter. Every term is one; a value set here hides the term until
    // Refresh.
    void SetParameter(const QString &key, const QString &value) { parameters[key] = value; }
    const QString *Parameter(const QString &key) const;
    void Refresh();  // screens read their texts again

    int Revision() const { return revision; }
    Q_INVOKABLE QString Read(const QString &key) const;
    void Reset();  // only the built-in terms (tests)

signals:
    void changed();

private:
    TermStore();
    int LanguageOf(const QString &header);  // adds a new one
    int PlaceOf(const QString &name) const;
    QHash<QString, Term> terms;
    QHash<QString, QString> parameters;
    QList<Language> languages;
    QString language;
    int revision = 1;
};
