#pragma once
#include <QList>
#include <QQuickItem>

class Behaviour;

// Scene objects are plain QQuickItems; these are the operations that the game's classes expect of them.
// References to them are QPointers and read as none from the moment an object is destroyed.
class SceneObject {
public:
    static void SetActive(QQuickItem *object, bool active);
    static bool IsActiveSelf(const QQuickItem *object);  // its own switch
    static bool IsActive(const QQuickItem *object);      // it and all its parents are switched on

    static QList<QQuickItem *> Children(const QQuickItem *object);
    static void SetParent(QQuickItem *object, QQuickItem *parent);  // keeps its place on the screen

    // Switched off and out of its parent at once; deleted at the end of the frame.
    static void Destroy(QQuickItem *object);

    static QList<Behaviour *> Behaviours(const QQuickItem *object);  // in the order declared
    template<class T> static T *Get(const QQuickItem *object)
    {
        for (Behaviour *behaviour : Behaviours(object))
            if (T *found = qobject_cast<T *>(behaviour)) return found;
        return nullptr;
    }
    template<class T> static T *GetInChildren(const QQuickItem *object);  // itself first, then depth first

    // Adds a behaviour to an existing object; it wakes (and is enabled) inside the call.
    template<class T> static T *Add(QQuickItem *object)
    {
        T *made = new T(object);
        Adopt(made);
        return made;
    }

    // The first active object of a type in the loaded scenes, in creation order.
    template<class T> static T *FindActive();

private:
    friend class Frame;
    friend class Scenes;
    static void Adopt(Behaviour *behaviour);
    static void End(QQuickItem *object);
    static void DeleteDestroyed();
};

#include "Behaviour.h"

template<class T> T *SceneObject::GetInChildren(const QQuickItem *object)
{
    if (T *found = Get<T>(object)) return found;
    for (QQuickItem *child : Children(object))
        if (T *found = GetInChildren<T>(child)) return found;
    return nullptr;
}

template<class T> T *SceneObject::FindActive()
{
    for (Behaviour *behaviour : Behaviour::All())
        if (T *found = qobject_cast<T *>(behaviour); found && found->IsActiveAndEnabled()) return found;
    return nullptr;
}
