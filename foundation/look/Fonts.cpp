#include "Fonts.h"
#include "LabelTones.h"
#include <QFont>

Fonts *Fonts::create(QQmlEngine *engine, QJSEngine *) { return new Fonts(engine); }

Fonts::Fonts(QQmlEngine *engine) : QObject(engine)
{
    QFont::insertSubstitutions(Heading, {"Rusch", "Noto Serif CJK JP"});
    QFont::insertSubstitutions(Body, {"M PLUS 1", "Noto Sans CJK JP"});
    const auto *theme = engine->singletonInstance<QObject *>(qmlTypeId("Game", 1, 0, "Theme"));
    if (theme) LabelTones::Use(theme->property("tones").value<QJSValue>().toVariant().toMap());
}
