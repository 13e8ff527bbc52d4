#include "Fonts.h"
#include <QFont>

Fonts::Fonts(QObject *parent) : QObject(parent)
{
    QFont::insertSubstitutions(Heading, {"Rusch", "Noto Serif CJK JP"});
    QFont::insertSubstitutions(Body, {"M PLUS 1", "Noto Sans CJK JP"});
}
