#include "DebugHelper.h"
#include "TextFormat.h"
#include <QDebug>
#include <QRandomGenerator>
#include <stdexcept>

bool DebugHelper::CanUse = false;

static const char *RandomDarkColor()
{
    static const char *const colors[] = {"F00", "0F0", "00F", "F0F"};
    return colors[QRandomGenerator::global()->bounded(4)];  // not a draw of the game
}

static QString Titled(const QString &body, const QString &title)
{
    return TextFormat::Fill("<color=#{2}>{0}</color>\n{1}", {title, body, RandomDarkColor()});
}

void DebugHelper::L(const QString &Body)
{
    if (CanUse) qInfo("%s", qUtf8Printable(Body));
}
void DebugHelper::W(const QString &Body)
{
    if (CanUse) qWarning("%s", qUtf8Printable(Body));
}
void DebugHelper::E(const QString &Body)
{
    if (CanUse) qCritical("%s", qUtf8Printable(Body));
}
void DebugHelper::L(const QString &Body, const QString &Title)
{
    if (CanUse) L(Titled(Body, Title));
}
void DebugHelper::W(const QString &Body, const QString &Title)
{
    if (CanUse) W(Titled(Body, Title));
}
void DebugHelper::E(const QString &Body, const QString &Title)
{
    if (CanUse) E(Titled(Body, Title));
}

void DebugHelper::TryExecute(
    const QString &title, const Action &Act, const Action &OnSuccess, const OnFailure &OnFailed)
{
    L("[" + title + "] Started.");
    try {
        Act();
    } catch (const std::runtime_error &failure) {
        W("[" + title + "] Failed!");
        W(failure.what());
        if (OnFailed) OnFailed(failure);
        return;
    }
    W("[" + title + "] Success.");
    if (OnSuccess) OnSuccess();
}

void DebugHelper::TryExecute(const Action &Act, const Action &OnSuccess, const OnFailure &OnFailed)
{
    TryExecute("", Act, OnSuccess, OnFailed);
}
