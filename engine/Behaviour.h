#pragma once
#include "Routine.h"
#include "Wired.h"
#include <QList>
#include <QObject>
#include <QPointer>
#include <QQmlParserStatus>
#include <QtQml/qqmlregistration.h>

class QQuickItem;

// Game code that lives inside a scene object, declared in QML within the item:
//
//   Item { GridRoomRow { lblName: name } GameLabel { id: name } }
//
// Other objects that the scene hands over are WIRED, plain values are properties with MEMBER fields. The hooks:
// OnWake once at creation, also on an inactive object; OnEnable at every activation; OnStart once before the first
// OnUpdate; OnDisable at every deactivation and before OnDestroy.
class Behaviour : public QObject, public QQmlParserStatus {
    Q_OBJECT
    Q_INTERFACES(QQmlParserStatus)
    QML_ELEMENT
    Q_PROPERTY(bool enabled READ IsEnabled WRITE SetEnabled)

public:
    explicit Behaviour(QObject *parent = nullptr);
    ~Behaviour() override;

    QQuickItem *Object() const;  // the scene object; none before it was added to one
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    bool IsActiveAndEnabled() const;  // its object is active and it is enabled itself

    void StartRoutine(Routine routine);  // ends when the object is switched off or destroyed
    void Remove();                       // removes only this behaviour, its object lives on

    static const QList<Behaviour *> &All();  // living ones, in creation order

    // The whole program is paused, focused or about to quit.
    static void TellPaused(bool paused);
    static void TellFocus(bool focused);
    static void TellQuit();

protected:
    virtual void OnWake() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnPaused(bool paused) {}
    virtual void OnFocus(bool focused) {}
    virtual void OnQuit() {}

private:
    friend class Frame;
    friend class SceneObject;
    void classBegin() override {}
    void componentComplete() override;
    void Wake();
    void Refresh();  // brings enable and disable in line with the object
    void Update();
    void End();

public:
    // While one lives, new behaviours only gather; at its end all of them wake, then the active ones are enabled.
    class Birth {
    public:
        Birth() { ++depth; }
        ~Birth();
        Birth(const Birth &) = delete;

    private:
        friend class Behaviour;
        static inline int depth = 0;
        static inline QList<QPointer<Behaviour>> born;
    };

private:
    enum class Life { New, Waking, Awake, Ended } life = Life::New;
    bool enabled = true;
    bool active = false;
    bool started = false;
    quint64 serial;  // creation order
};
