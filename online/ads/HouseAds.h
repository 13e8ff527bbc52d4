#pragma once
#include "Behaviour.h"
#include <QSet>
#include <functional>

// The game's own advertisements, which say that they are: a strip below the scenes, and a short "video". They stand in
// for foreign ones on machines without an advertising service.
class HouseAds {
public:
    static void ShowBanner(const QString &owner);  // there is one strip; it stays while anybody wants it
    static void HideBanner(const QString &owner);
    static void PlayVideo(const std::function<void(bool toTheEnd)> &OnEnd);
    static void Reset();

private:
    static void Refresh();
    static inline QSet<QString> owners;
    static inline QPointer<QQuickItem> banner;
};

// On the video's scene object; it ends once.
class HouseVideo : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    std::function<void(bool)> OnEnd;
    Q_INVOKABLE void End(bool toTheEnd);
};
