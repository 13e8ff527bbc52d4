/*
 * Gives the game's three family names their real fonts, in order of preference, and hands the
 * tones from TextTones.qml to LabelTones.
 */
#include "Fonts.h"
#include "LabelTones.h"
#include <QFont>

Fonts *Fonts::create(QQmlEngine *engine, QJSEngine *) { return new Fonts(engine); }

Fonts::Fonts(QQmlEngine *engine) : QObject(engine)
{
    QFont::insertSubstitutions(Heading, {"Vollkorn", "Noto Serif CJK JP"});
    QFont::insertSubstitutions(Body, {"M PLUS 1", "Noto Sans CJK JP"});
    QFont::insertSubstitutions(Code, {"M PLUS 1 Code", "M PLUS 1", "Noto Sans CJK JP"});
    const std::unique_ptr<QObject> tones(QQmlComponent(engine, QUrl("qrc:/Game/TextTones.qml")).create());
    // If the QML object can't be created, LabelTones isn't touched.
    if (tones) LabelTones::Use(tones->property("shown").value<QJSValue>().toVariant().toMap());
}
