#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "Picture.h"

// Shows what was received, from a shaking chest when it is worth one.
class ReceiveDialogManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *goAnime MEMBER GOAnime)
    Q_PROPERTY(Label *lblBody MEMBER LblBody)
    Q_PROPERTY(Picture *imgIcon MEMBER ImgIcon)
    Q_PROPERTY(Picture *imgChest MEMBER ImgChest)

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;
    QPointer<QQuickItem> GOAnime;  // chest and light
    QPointer<Label> LblBody;
    QPointer<Picture> ImgIcon, ImgChest;
    static inline Action OnEnd;

    void SetVisual(const QString &body, const QString &img, bool UseAnimation, const Action &OnEndAction);
    Q_INVOKABLE void OnClose();  // tells on the next frame; the button hides the dialog

protected:
    void OnWake() override;

private:
    void ShakeChest();
    QPointF chestPlace;  // at rest
};
