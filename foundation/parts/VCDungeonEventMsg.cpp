#include "VCDungeonEventMsg.h"
#include "S.h"
#include "Tween.h"

static QString Trimmed(const QString &text, QChar what)
{
    qsizetype from = 0, to = text.size();
    while (from < to && text[from] == what) ++from;
    while (to > from && text[to - 1] == what) --to;
    return text.mid(from, to - from);
}

void VCDungeonEventMsg::SetData(const QString &msg)
{
    // The blanks hold the typing up at the end of a line.
    Body = Trimmed(Trimmed(msg, ' '), '\n').replace("\n", S::Repeat(" ", 5) + '\n');
    if (LblBody) {
        Tween::Kill(LblBody);
        LblBody->SetText("");
        Tween::Type(LblBody, Body, 0.1, [label = LblBody](const QString &typed) {
            if (label) label->SetText(typed);
        });
    }
    if (Scroll) Scroll->SetVertical(1);
}
