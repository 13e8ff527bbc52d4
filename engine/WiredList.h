#pragma once
#include <QPointer>
#include <QQmlListProperty>

// Lets a scene file wire several objects to a behaviour, `goTargets: [a, b]`:
//
//   Q_PROPERTY(QQmlListProperty<QQuickItem> goTargets READ Wiring)
//   QList<QPointer<QQuickItem>> GOTargets;
//   QQmlListProperty<QQuickItem> Wiring() { return WiredList(this, GOTargets); }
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
