#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "Picture.h"

// Shows what was received, from a shaking chest when it is worth one.
class ReceiveDialogManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;
    WIRED(QQuickItem, goAnime, GOAnime);  // chest and light
    WIRED(Label, lblBody, LblBody);
    WIRED(Picture, imgIcon, ImgIcon);
    WIRED(Picture, imgChest, ImgChest);
    static inline Action OnEnd;

    void SetVisual(const QString &body, const QString &img, bool UseAnimation, const Action &OnEndAction);
    Q_INVOKABLE void OnClose();  // tells on the next frame; the button hides the dialog

protected:
    void OnWake() override;
    void OnDisable() override;

private:
    void ShakeChest();
    QPointF chestPlace;  // at rest
};
