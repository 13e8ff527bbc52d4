#pragma once
#include <QPointer>
#include <QQmlListProperty>

// What a scene file hands to a behaviour, declared in one line: the type, the name in QML, the member.
//
//   WIRED(Label, lblName, LblName);                GridRoomRow { lblName: name }
//   WIRED_LIST(QQuickItem, goTargets, GOTargets);  Enabler { goTargets: [a, b] }
//
// A scene that forgets a WIRED object is logged as a failure, which fails its tests. WIRED_OPTIONAL is for what some
// scenes really do without. Members are QPointers: a destroyed object reads as none.
// clang-format off
#define WIRED(Type, name, Member) Q_PROPERTY(Type *name MEMBER Member REQUIRED) QPointer<Type> Member
#define WIRED_OPTIONAL(Type, name, Member) Q_PROPERTY(Type *name MEMBER Member) QPointer<Type> Member
#define WIRED_LIST(Type, name, Member) \
    Q_PROPERTY(QQmlListProperty<Type> name READ Member##Wiring) \
    QQmlListProperty<Type> Member##Wiring() { return WiredList(this, Member); } \
    QList<QPointer<Type>> Member
// clang-format on

template<class T> QQmlListProperty<T> WiredList(QObject *owner, QList<QPointer<T>> &list)
{
    using Property = QQmlListProperty<T>;
    static constexpr auto get = [](Property *property) { return static_cast<QList<QPointer<T>> *>(property->data); };
    return Property(
        owner, &list, [](Property *property, T *object) { get(property)->append(object); },
        [](Property *property) { return get(property)->size(); },
        [](Property *property, qsizetype index) -> T * { return get(property)->at(index); },
        [](Property *property) { get(property)->clear(); });
}
