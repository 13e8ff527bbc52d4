#include "Behaviour.h"
#include "Frame.h"
#include "SceneObject.h"
#include <QQuickItem>
#include <algorithm>

static QList<Behaviour *> living;

Behaviour::Behaviour(QObject *parent) : QObject(parent)
{
    static quint64 made = 0;
    serial = ++made;
    living.append(this);
}

Behaviour::~Behaviour() { living.removeOne(this); }

const QList<Behaviour *> &Behaviour::All() { return living; }

QQuickItem *Behaviour::Object() const { return qobject_cast<QQuickItem *>(parent()); }

bool Behaviour::IsActiveAndEnabled() const
{
    return enabled && life != Life::Ended && Object() && SceneObject::IsActive(Object());
}

void Behaviour::SetEnabled(bool value)
{
    enabled = value;
    if (life == Life::Awake) Refresh();
}

void Behaviour::StartRoutine(Routine routine) { Frame::I().StartRoutine(this, std::move(routine)); }

void Behaviour::Remove()
{
    End();
    setParent(nullptr);
    deleteLater();
}

void Behaviour::componentComplete()
{
    Birth::born.append(this);
    if (!Birth::depth) {
        Birth single;
    }
}

Behaviour::Birth::~Birth()
{
    if (--depth) return;
    auto walk = std::exchange(born, {});
    std::sort(walk.begin(), walk.end(),
        [](const auto &a, const auto &b) { return a && b ? a->serial < b->serial : !b && a; });
    for (const auto &behaviour : walk)
        if (behaviour) behaviour->Wake();
    for (const auto &behaviour : walk)
        if (behaviour) behaviour->Refresh();
}

void Behaviour::Wake()
{
    if (life != Life::New) return;
    life = Life::Waking;
    if (QQuickItem *object = Object()) connect(object, &QQuickItem::visibleChanged, this, &Behaviour::Refresh);
    Frame::Guard(metaObject()->className(), [this] { OnWake(); });
    if (life == Life::Waking) life = Life::Awake;
}

void Behaviour::Refresh()
{
    if (life != Life::Awake) return;
    const bool now = IsActiveAndEnabled();
    if (now == active) return;
    active = now;
    if (!active && !(Object() && SceneObject::IsActive(Object()))) Frame::I().StopRoutines(this);
    Frame::Guard(metaObject()->className(), [this] { active ? OnEnable() : OnDisable(); });
}

void Behaviour::Update()
{
    if (!active || life != Life::Awake) return;
    if (!started) {
        started = true;
        Frame::Guard(metaObject()->className(), [this] { OnStart(); });
        if (!active || life != Life::Awake) return;
    }
    try {
        OnUpdate();
    } catch (...) {  // finding the name takes longer than most updates do
        Frame::Guard(metaObject()->className(), [] { throw; });
    }
}

void Behaviour::End()
{
    if (life == Life::Ended) return;
    const bool woken = life != Life::New;
    enabled = false;
    if (life == Life::Awake) Refresh();
    life = Life::Ended;
    Frame::I().StopRoutines(this);
    if (woken) Frame::Guard(metaObject()->className(), [this] { OnDestroy(); });
}

static void TellAll(const std::function<void(Behaviour *)> &tell)
{
    const QList<Behaviour *> walk = living;
    for (Behaviour *behaviour : walk)
        if (living.contains(behaviour)) Frame::Guard(behaviour->metaObject()->className(), [&] { tell(behaviour); });
}

void Behaviour::TellPaused(bool paused)
{
    TellAll([=](Behaviour *behaviour) { behaviour->OnPaused(paused); });
}
void Behaviour::TellFocus(bool focused)
{
    TellAll([=](Behaviour *behaviour) { behaviour->OnFocus(focused); });
}
void Behaviour::TellQuit()
{
    TellAll([](Behaviour *behaviour) { behaviour->OnQuit(); });
}
