/*
 * Drives the game one frame at a time: Run moves the clocks and then gives each kind of scheduled
 * work its turn. Post and Delay only store an action for a later frame, while StartRoutine runs
 * the first stretch at once and leaves the rest to RunRoutines. All of this lives in one State,
 * which Reset replaces. Guard keeps an exception inside the call that raised it, and Qt's metacall
 * at the end uses it too.
 */
#include "Frame.h"
#include "Behaviour.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "Tween.h"
#include <algorithm>
#include <map>
#include <vector>
#include <private/qobject_p.h>

struct Frame::State {
    struct Delayed {
        Handle Id;
        // The frame count at scheduling, which keeps new work from running again or too early in
        // the same frame.
        qint64 Since;
        Action Do;
    };
    struct Running {
        QPointer<QObject> Host;
        QPointer<QQuickItem> Item;  // the host, when it is a scene object itself
        Routine Work;
        qint64 Since;
        bool Stopped = false;
        // A behaviour stops its own routines when its object is switched off.
        bool IsReady()
        {
            try {
                return Work.IsReady();
            } catch (...) {
                // Rethrows the exception being handled, so that Guard logs it like any other. The
                // routine then ends, as its condition would be asked again each frame.
                Guard("condition of a routine", [] { throw; });
                Stopped = true;
                return false;
            }
        }
        // Being hidden ends a routine for good, it doesn't pause it. An item also counts as hidden
        // when a parent is.
        bool HasEnded() const { return Stopped || Work.Done() || !Host || (Item && !Item->isVisible()); }
    };

    qint64 count = 0;
    double realTime = 0, gameTime = 0, realStep = 0, gameStep = 0;
    std::vector<Action> posted;
    std::multimap<double, Delayed> delayed;  // by due time; equal ones keep the order of the calls
    // Kept here and not in RunDelayed, so that Cancel still reaches an action whose turn comes
    // later in this frame.
    std::vector<Delayed> due;                // of the current frame
    std::vector<std::shared_ptr<Running>> routines;
    Handle lastId = 0;
    int outstanding = 0;
};

Frame &Frame::I()
{
    static Frame frame;
    return frame;
}

Frame::Frame() : state(std::make_unique<State>()) {}
Frame::~Frame() = default;

qint64 Frame::Count() const { return state->count; }
double Frame::RealTime() const { return state->realTime; }
double Frame::GameTime() const { return state->gameTime; }
double Frame::RealStep() const { return state->realStep; }
double Frame::GameStep() const { return state->gameStep; }

void Frame::Run(double realSeconds)
{
    ++state->count;
    state->realStep = realSeconds;
    state->gameStep = realSeconds * TimeScale;
    state->realTime += state->realStep;
    state->gameTime += state->gameStep;

    // The list is taken out first: what an action posts lands in the new list and runs in the next
    // frame.
    for (const Action &action : std::exchange(state->posted, {})) Guard("posted action", action);
    RunDelayed();
    RunRoutines();
    Tween::RunAll(state->gameStep);
    // A copy, so that an Update may change the list while it is walked.
    const QList<Behaviour *> walk = Behaviour::All();
    for (Behaviour *behaviour : walk) behaviour->Update();
    Scenes::I().SwitchIfDue();
    SceneObject::DeleteDestroyed();
}

void Frame::Post(Action action)
{
    if (action) state->posted.push_back(std::move(action));
}

Frame::Handle Frame::Delay(double realSeconds, Action action)
{
    if (!action) return 0;
    // Counts up before use, so the first handle is 1 and 0 stays free for none.
    const Handle id = ++state->lastId;
    // A negative delay counts as 0. At real time 10 a delay of 2 is filed under 12 and runs in the
    // first later frame that reaches 12.
    state->delayed.emplace(
        state->realTime + std::max(0.0, realSeconds), State::Delayed{id, state->count, std::move(action)});
    return id;
}

void Frame::Cancel(Handle delayed)
{
    // Only emptied, not erased, because RunDelayed may be walking this list by index.
    for (State::Delayed &due : state->due)
        if (due.Id == delayed) due.Do = nullptr;
    const auto found = std::find_if(
        state->delayed.begin(), state->delayed.end(), [&](const auto &entry) { return entry.second.Id == delayed; });
    if (found != state->delayed.end()) state->delayed.erase(found);
}

void Frame::RunDelayed()
{
    // What was scheduled in this very frame waits for the next one, whatever its delay.
    for (auto entry = state->delayed.begin(); entry != state->delayed.end() && entry->first <= state->realTime;) {
        // Stepped over instead of ending the loop, since older entries with a later due time may
        // follow.
        if (entry->second.Since == state->count) {
            ++entry;
            continue;
        }
        state->due.push_back(std::move(entry->second));
        entry = state->delayed.erase(entry);
    }
    // Runs after the map has been walked, so actions may call Delay and Cancel freely. Each is
    // moved out first, and cancelling itself can't destroy the function that is running.
    for (size_t i = 0; i < state->due.size(); ++i)
        if (const Action action = std::move(state->due[i].Do)) Guard("delayed action", action);
    state->due.clear();
}

void Frame::StartRoutine(QObject *host, Routine routine)
{
    if (!host || !routine) return;
    auto running = std::make_shared<State::Running>(
        State::Running{host, qobject_cast<QQuickItem *>(host), std::move(routine), state->count});
    state->routines.push_back(running);
    running->Work.Resume();
}

void Frame::StopRoutines(const QObject *host)
{
    // Only marks them; RunRoutines removes them after its walk, so stopping from inside a routine
    // is possible.
    for (const auto &running : state->routines)
        if (running->Host == host) running->Stopped = true;
}

void Frame::RunRoutines()
{
    std::vector<std::shared_ptr<State::Running>> &routines = state->routines;
    bool ended = false;
    // The count is fixed beforehand: routines started during the walk aren't visited in it.
    for (size_t i = 0, count = routines.size(); i < count; ++i) {
        State::Running &waiting = *routines[i];
        if (waiting.HasEnded()) {
            ended = true;
        } else if (waiting.Since != state->count && waiting.IsReady()) {
            const auto running = routines[i];  // what it starts may move the list
            running->Work.Resume();
            ended |= running->HasEnded();
        }
    }
    if (ended) std::erase_if(routines, [](const auto &running) { return running->HasEnded(); });
}

Frame::Outstanding::Outstanding() { ++I().state->outstanding; }
Frame::Outstanding::~Outstanding() { --I().state->outstanding; }
bool Frame::HasOutstanding() const { return state->outstanding > 0; }

void Frame::Reset()
{
    // Carried over because Outstanding objects still alive will count down later; from 0 the
    // number would turn negative.
    const int outstanding = state->outstanding;
    state = std::make_unique<State>();
    state->outstanding = outstanding;
    TimeScale = 1;
    Tween::Forget();
}

void Frame::Guard(const char *what, const Action &call)
{
    try {
        call();
    } catch (const std::exception &failure) {
        qCritical("%s failed: %s", what, failure.what());
    } catch (...) {
        qCritical("%s failed", what);
    }
}

// Scene files call the game's methods through this function of Qt, which the program replaces with its own: the script
// engine can't bear exceptions, so they end here, and the script goes on.
int QMetaObject::metacall(QObject *object, Call call, int index, void **arguments)
{
    // Stays -1 if the call throws. In Qt's metacall a negative rest means that the call was
    // handled.
    int left = -1;
    const auto pass = [&] {
        QDynamicMetaObjectData *dynamic = QObjectPrivate::get(object)->metaObject;
        left =
            dynamic ? dynamic->metaCall(object, call, index, arguments) : object->qt_metacall(call, index, arguments);
    };
    // Other kinds of call, such as reading a property, go through unguarded.
    if (call == InvokeMetaMethod || call == WriteProperty) Frame::Guard(object->metaObject()->className(), pass);
    else pass();
    return left;
}
