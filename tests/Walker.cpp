#include "Walker.h"
#include "L.h"
#include "PointerInput.h"
#include "TestMain.h"
#include "PointerArea.h"
#include "ScrollView.h"
#include "Button.h"
#include "TextField.h"
#include <private/qobject_p.h>

namespace {

// Veils and the grounds of dialogs only stand in the way.
bool IsListenedTo(const PointerArea *area)
{
    const QObjectPrivate *object = QObjectPrivate::get(area);
    return std::ranges::any_of(std::array{"clicked()", "down()"},
        [=](const char *signal) { return object->isSignalConnected(object->signalIndex(signal)); });
}

bool TakesInput(const QQuickItem *item)
{
    if (const auto *area = qobject_cast<const PointerArea *>(item))
        return area->IsInteractable() && (qobject_cast<const Button *>(item) || IsListenedTo(area));
    if (const auto *field = qobject_cast<const TextField *>(item)) return field->IsInteractable();
    const auto *list = qobject_cast<const ScrollView *>(item);
    return list && list->isInteractive() && list->contentHeight() > list->height();
}

void Gather(QQuickItem *item, QList<QQuickItem *> &found)
{
    if (!item->isVisible() || !item->isEnabled()) return;
    if (TakesInput(item)) found.append(item);
    for (QQuickItem *child : item->childItems()) Gather(child, found);
}

// Where a finger meets the item itself: its middle, or beside what lies on that. A list is dragged by its rows too.
std::optional<QPointF> PlaceOn(const QQuickItem *item)
{
    const QQuickItem *canvas = Stage::I().Canvas();
    for (const double along : {0.5, 0.1}) {
        const QPointF place = item->mapToItem(canvas, {item->width() * along, item->height() * along});
        const QQuickItem *met = canvas->contains(place) ? PointerInput::ItemAt(place) : nullptr;
        if (met == item || (met && qobject_cast<const ScrollView *>(item) && item->isAncestorOf(met))) return place;
    }
    return {};
}

QString ErrorShown()
{
    const QString question = StageTest::Question();
    return question.startsWith(L::S("TEXT_DIALOG_COMMON_ERROR1", "")) ? question : "";
}

}  // namespace

bool Walker::Reaches(const QQuickItem *item) { return item && PlaceOn(item); }

QString Walker::PathOf(const QQuickItem *item)
{
    QStringList names;
    for (; item; item = item->parentItem())
        if (!item->objectName().isEmpty()) names.prepend(item->objectName());
    return names.join('/');
}

QList<QQuickItem *> Walker::Targets() const
{
    QList<QQuickItem *> found;
    Gather(Stage::I().Canvas(), found);
    found.removeIf([&](const QQuickItem *item) { return !Reaches(item) || (Avoids && Avoids(item)); });
    return found;
}

bool Walker::AwaitHands()
{
    if (Stage::I().StepUntil([] { return !StageTest::IsCovered(); })) return true;
    Note("DEAD END: the screen stays covered");
    return false;
}

bool Walker::Step()
{
    if (!AwaitHands()) return false;
    QList<QQuickItem *> targets;
    if (!Stage::I().StepUntil([&] { return !(targets = Targets()).isEmpty(); }, 10)) {
        Note("DEAD END: nothing can be touched");
        return false;
    }
    Act(targets);
    Stage::I().Step(Draw(4) == 0 ? 0 : 5);  // now and then before the game has answered
    const QString error = ErrorShown();
    if (!error.isEmpty()) Note("ERROR DIALOG: " + error);
    return error.isEmpty();
}

// Buttons lead further than the rows and grounds that outnumber them, so they get a second chance.
void Walker::Act(const QList<QQuickItem *> &targets)
{
    if (Draw(16) == 0) {
        Note("back key");
        return Stage::I().Key(Qt::Key_Escape);
    }
    QQuickItem *target = targets[Draw(int(targets.size()))];
    if (!qobject_cast<Button *>(target) && Draw(2) == 0) target = targets[Draw(int(targets.size()))];
    if (auto *list = qobject_cast<ScrollView *>(target)) {
        Note("scroll", list);
        return list->SetVertical(dice.Range(0, 1));
    }
    if (qobject_cast<TextField *>(target)) TypeInto(target, *PlaceOn(target));
    else Touch(target);
}

void Walker::Touch(QQuickItem *target)
{
    Stage &stage = Stage::I();
    const QPointF place = *PlaceOn(target);
    const int way = Draw(12);
    const bool holds = way == 0 && !qobject_cast<Button *>(target), twice = way == 1;
    Note(holds ? "hold" : twice ? "tap twice" : "tap", target);
    stage.Press(place);
    stage.Step(holds ? 30 : 1);
    stage.Release(place);
    stage.Step();
    if (twice && !(Avoids && Avoids(PointerInput::ItemAt(place)))) stage.Tap(place);
}

void Walker::TypeInto(QQuickItem *field, QPointF place)
{
    const QStringList words =
        Words + QStringList{"", " ", "a", "<color=#F00><size=99>{0}", "%1'\"\\", "井戸の底😀", QString(3000, 'W')};
    const QString word = words[Draw(int(words.size()))];
    Note("type \"" + word.left(30) + '"', field);
    const QPointer<TextField> typed = qobject_cast<TextField *>(field);
    Stage::I().Tap(place);
    if (!typed || !typed->hasActiveFocus()) return;
    typed->selectAll();
    Stage::I().Key(Qt::Key_Backspace);
    if (!word.isEmpty()) Stage::I().Key(0, word);
    if (Draw(2) == 0) Stage::I().Key(Qt::Key_Return);
}

void Walker::Note(const QString &what, const QQuickItem *target)
{
    constexpr int kept = 25;
    trail.append(target ? what + ' ' + PathOf(target) + " (" + target->metaObject()->className() + ')' : what);
    if (trail.size() > kept) trail.removeFirst();
}

std::string Walker::Trail() const { return ('\n' + trail.join('\n')).toStdString(); }
