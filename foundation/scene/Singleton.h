#pragma once
#include "DebugHelper.h"
#include "OnDemand.h"

// Access to the one manager, controller or screen of a kind:
//
//   class FadeManager : public Behaviour, public Singleton<FadeManager> { Q_OBJECT QML_ELEMENT ... };
//
// Instance is the stored object, else the first active one in the loaded scenes, else one that is made OnDemand, else
// none (with a warning): callers live with none. A destroyed object counts as none.
template<class T> class Singleton {
public:
    static T *Instance()
    {
        if (!instance) instance = SceneObject::FindActive<T>();
        if (!instance) instance = OnDemand::Provided<T>();
        if (!instance)
            DebugHelper::W(QString("An instance of %1 is needed in the scene, but there is none.")
                               .arg(T::staticMetaObject.className()));
        return instance;
    }
    static void SetInstance(T *value) { instance = value; }

private:
    static inline QPointer<T> instance;
};
