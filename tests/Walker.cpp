#include "Walker.h"
#include "PointerInput.h"
#include "TestMain.h"
#include "PointerArea.h"
#include "ScrollView.h"
#include "Button.h"
#include "Slider.h"
#include "TextField.h"

namespace {

struct Connections : QObject {
    static constexpr auto Has = &Connections::isSignalConnected;
};

// Veils and the grounds of dialogs only stand in the way.
bool IsListenedTo(const PointerArea *area)
{
    return std::ranges::any_of(std::array{&PointerArea::clicked, &PointerArea::down},
        [=](auto signal) { return (area->*Connections::Has)(QMetaMethod::fromSignal(signal)); });
}

bool TakesInput(const QQuickItem *item)
{
    if (const auto *area = qobject_cast<const PointerArea *>(item))
        return area->IsInteractable()
            && (qobject_cast<const Button *>(item) || qobject_cast<const Slider *>(item) || IsListenedTo(area));
    if (const auto *field = qobject_cast<const TextField *>(item)) return field->IsInteractable();
    const auto *list = qobject_cast<const ScrollView *>(item);
    return list && list->isInteractive()
        && (list->contentHeight() > list->height() || list->contentWidth() > list->width());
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

QString TypeOf(const QObject *object) { return QString(object->metaObject()->className()).section('_', 0, 0); }

// The rows of one list are of one kind, whatever they are named after.
QString KindOf(const QQuickItem *item)
{
    static const QRegularExpression rowID("[A-Z]+\\d{4,}|(?<=rank)\\d+");
    return Walker::PathOf(item).replace(rowID, "#") + " (" + TypeOf(item) + ')';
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

bool Walker::IsPartOf(const QQuickItem *item, const char *qmlType)
{
    for (; item; item = item->parentItem())
        if (TypeOf(item) == qmlType) return true;
    return false;
}

// The least touched of a few.
QQuickItem *Walker::ChooseTarget()
{
    QList<QQuickItem *> found;
    Gather(Stage::I().Canvas(), found);
    QQuickItem *chosen = nullptr;
    int least = INT_MAX;
    for (int wanted = 1 + Draw(5); wanted > 0 && !found.isEmpty();) {
        QQuickItem *item = found.takeAt(Draw(int(found.size())));
        if ((Avoids && Avoids(item)) || !Reaches(item)) continue;
        --wanted;
        if (const int touches = Touches[KindOf(item)]; touches < least) least = touches, chosen = item;
    }
    return chosen;
}

QQuickItem *Walker::WayBack()
{
    static const QRegularExpression name("^(close|cancel|back)");
    QList<QQuickItem *> found;
    Gather(Stage::I().Canvas(), found);
    const auto way = std::ranges::find_if(
        found, [](const QQuickItem *item) { return item->objectName().contains(name) && Reaches(item); });
    return way == found.end() ? nullptr : *way;
}

bool Walker::AwaitHands()
{
    if (Stage::I().StepUntil([this] { return HasEnded() || !StageTest::IsCovered(); })) return true;
    Note("DEAD END: the screen stays covered");
    return false;
}

bool Walker::Step()
{
    if (StageTest::IsCovered() && Draw(3) == 0) Fidget();
    if (Draw(16) == 0) return PressBack();
    if (!AwaitHands() || !ShowsNoError()) return false;
    QQuickItem *target = nullptr;
    if (!Stage::I().StepUntil([&] { return HasEnded() || (target = ChooseTarget()); }, 10)) {
        Note("DEAD END: nothing can be touched");
        return false;
    }
    return HasEnded() || StepOn(target);
}

bool Walker::StepOn(QQuickItem *target)
{
    if (!ShowsNoError()) return false;
    const QPointer<QQuickItem> wanted = target;
    const bool reads = Draw(8) != 0;
    Stage::I().StepUntil([&] { return !reads || !wanted || !PointerArea::IsUnread(wanted); }, 1);
    if (!Reaches(wanted)) return ShowsNoError();
    Act(target);
    Stage::I().Step(Draw(4) == 0 ? 0 : 5);  // now and then before the game has answered
    return ShowsNoError();
}

bool Walker::PressBack()
{
    if (!AwaitHands() || !ShowsNoError()) return false;
    ++Actions;
    Note("back key");
    Stage::I().Key(Qt::Key_Escape);
    Stage::I().Step(Draw(4) == 0 ? 0 : 5);
    return ShowsNoError();
}

bool Walker::ShowsNoError()
{
    static const QRegularExpression errorCode("\\b([A-Z]{3}-)+\\d{3}\\b");
    const QString said = StageTest::Question() + '\n' + StageTest::Message();
    const QString code = errorCode.match(said).captured();
    if (code.isEmpty() || ExcusedErrors.contains(code)) return true;
    Note("ERROR DIALOG: " + said);
    return false;
}

// Impatience, at some moment of a fade or a wait.
void Walker::Fidget()
{
    Stage::I().Step(Draw(20));
    if (!StageTest::IsCovered()) return;
    ++Actions;
    const bool taps = Draw(2) == 0;
    Note(taps ? "tap there again, on the cover" : "back key, under the cover");
    taps ? TapUnlessAvoided(lastPlace) : Stage::I().Key(Qt::Key_Escape);
}

void Walker::Act(QQuickItem *target)
{
    ++Actions;
    ++Touches[KindOf(target)];
    lastPlace = *PlaceOn(target);
    auto *list = qobject_cast<ScrollView *>(target);
    if (list && list->contentHeight() > list->height() && Draw(2) == 0) {
        Note("scroll", list);
        list->SetVertical(dice.Range(0, 1));
    } else if (list || Draw(30) == 0) {
        Note("drag", target);
        Drag(lastPlace);
    } else if (qobject_cast<TextField *>(target)) {
        TypeInto(target, lastPlace);
    } else {
        Touch(target);
    }
}

void Walker::Touch(QQuickItem *target)
{
    Stage &stage = Stage::I();
    const int way = Draw(12);
    const bool holds = way == 0, twice = way == 1, stumbles = way == 2;
    Note(holds ? "hold" : twice ? "tap twice" : stumbles ? "tap twice within a frame" : "tap", target);
    stage.Press(lastPlace);
    stage.Step(holds ? 45 : 1);
    stage.Release(lastPlace);
    const QPointF next = stumbles && Draw(2) == 0 ? QPointF{double(Draw(450)), double(Draw(800))} : lastPlace;
    if (stumbles && (!Avoids || !Avoids(PointerInput::ItemAt(next)))) {
        stage.Press(next);
        stage.Release(next);
    }
    stage.Step();
    if (twice && ShowsNoError()) TapUnlessAvoided(lastPlace);
}

void Walker::TapUnlessAvoided(QPointF place)
{
    if (!Avoids || !Avoids(PointerInput::ItemAt(place))) Stage::I().Tap(place);
}

void Walker::Drag(QPointF from)
{
    constexpr int moves = 5;
    const double length = Draw(121) - 60;
    const QPointF move = Draw(2) == 0 ? QPointF(length, 0) : QPointF(0, length);
    Stage &stage = Stage::I();
    stage.Press(from);
    for (int done = 1; done <= moves; ++done) {
        stage.Step();
        stage.MoveTo(from + move * done);
    }
    stage.Release(from + move * moves);
    stage.Step();
}

void Walker::TypeInto(QQuickItem *field, QPointF place)
{
    const QString word = AnyOf(Words
                               + QStringList{"", " ", "a", "3", "-1", "99999999999", "<color=#F00><size=99>{0}",
                                   "%1'\"\\", "井戸の底😀", QString(3000, 'W')});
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
    constexpr int kept = 40;
    trail.append(target ? what + ' ' + PathOf(target) + " (" + TypeOf(target) + ')' : what);
    if (trail.size() > kept) trail.removeFirst();
    static const bool tellsAll = qEnvironmentVariableIsSet("CINDERVAULTS_TRAIL");  // a crash leaves no time for it
    if (tellsAll)
        std::fprintf(stderr, "%d %s: %s\n", Actions, qPrintable(StageTest::State()), qUtf8Printable(trail.last()));
}

std::string Walker::Trail() const { return ('\n' + trail.join('\n')).toStdString(); }
