/*
 * Walks the item tree from the canvas down and gathers one line for each flaw. Inspect calls
 * itself for the children and appends to one shared list, while the helpers above it judge a
 * single text or place. The banner is looked up once and handed down, so that a subtree can be
 * exempted from it.
 */
#include "Flaws.h"
#include "Button.h"
#include "Label.h"
#include "Stage.h"
#include "TermStore.h"
#include "TestMain.h"
#include "Walker.h"
#include <QRegularExpression>

namespace {

// It is meant to show only the beginning of a text.
bool IsExcerpt(const QQuickItem *label) { return label->objectName() == "excerpt"; }

bool HoldsRawKey(const QString &text)
{
    static const QRegularExpression raw(
        R"(\b(LB|WD|DC|NM|PG|HELP|Master[A-Z]\w+)-\w|\b(TEXT|WORD|URL)_\w|\{\d\}|\{\[)");
    // Only a text with a hyphen or underscore is looked up as a whole, so a plain word that is
    // also a key isn't reported.
    static const QRegularExpression joint("[-_]");
    return text.contains(raw) || (text.contains(joint) && TermStore::I().Has(text));
}

bool IsCutOff(const Label *label)
{
    // With a width of 40 a content of 44 still passes and 45 doesn't. A width of 0 isn't measured.
    return label->truncated() || (label->width() > 0 && label->contentWidth() > label->width() + 4);
}

QRectF OnCanvas(const QQuickItem *item) { return item->mapRectToItem(Stage::I().Canvas(), item->boundingRect()); }

// What scrolls is as reachable as the window it scrolls in.
QRectF PlaceOf(const QQuickItem *button)
{
    const QQuickItem *outermost = button;
    // The loop goes on to the top, so of nested lists the outer one counts.
    for (const QQuickItem *item = button; item; item = item->parentItem())
        if (item->inherits("QQuickFlickable")) outermost = item;
    return OnCanvas(outermost).adjusted(1, 1, -1, -1);
}

void Inspect(const QQuickItem *item, const QQuickItem *banner, QStringList &flaws)
{
    // This leaves out the children too, since they are as unseen as their parent.
    if (!item->isVisible() || item->opacity() == 0) return;
    const auto note = [&](const QString &what) { flaws.append(Walker::PathOf(item) + ": " + what); };
    if (const auto *label = qobject_cast<const Label *>(item)) {
        const QString text = label->ReadText();
        if (HoldsRawKey(text)) note("raw key in \"" + text + '"');
        if (text.contains(".invalid")) note("dead address in \"" + text + '"');
        if (IsCutOff(label) && !IsExcerpt(label)) note("cut off \"" + text + '"');
    } else if (qobject_cast<const Button *>(item) && !item->size().isEmpty()) {
        if (!Stage::I().Canvas()->boundingRect().contains(PlaceOf(item))) note("outside the canvas");
        else if (banner && OnCanvas(banner).intersects(PlaceOf(item))) note("under the banner");
    }
    // Dialogs of the root layer lie above the banner.
    for (const QQuickItem *child : item->childItems())
        Inspect(child, child->objectName() == "root" ? nullptr : banner, flaws);
}

}  // namespace

QStringList FlawsOnScreen()
{
    QStringList flaws;
    Inspect(Stage::I().Canvas(), StageTest::Find("root/banner"), flaws);
    flaws.removeDuplicates();
    return flaws;
}
