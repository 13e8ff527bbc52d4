#pragma once
#include "SceneObject.h"
#include <QPointer>
#include <QQmlComponent>

// A scene object whose content is made when it first shows or is asked for, so that a scene pays only for the screens
// that the player opens. Managers that it names are found by Singleton<T>::Instance, which makes the content for that:
//
//   OnDemand { visible: false; anchors.fill: parent; LabView { } }
//   OnDemand { provides: ["JobInfoManager"]; anchors.fill: parent; JobInfoView { } }   // not before somebody asks
class OnDemand : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("DefaultProperty", "content")
    Q_PROPERTY(QQmlComponent *content MEMBER content)
    Q_PROPERTY(QStringList provides MEMBER provides)

public:
    explicit OnDemand(QQuickItem *parent = nullptr);
    ~OnDemand() override;

    QQuickItem *Made();  // awake when the call returns
    template<class T> T *Get() { return SceneObject::GetInChildren<T>(Made()); }

    template<class T> static T *Provided()  // none when no object of the loaded scenes names the class
    {
        OnDemand *provider = Providing(T::staticMetaObject.className());
        return provider ? provider->Get<T>() : nullptr;
    }

protected:
    void componentComplete() override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;

private:
    static OnDemand *Providing(const char *className);

    QPointer<QQmlComponent> content;
    QStringList provides;
    bool begun = false;
};
