#pragma once
#include "Behaviour.h"
#include "Button.h"
#include "Label.h"
#include "Picture.h"
#include "Singleton.h"
#include <concepts>

// A question with two buttons and, when wanted, a picture. Opening it again replaces texts and callback: the callback
// of the opening before never runs.
class ConfirmManager : public Behaviour, public Singleton<ConfirmManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double lift MEMBER lift NOTIFY liftChanged)

public:
    using Behaviour::Behaviour;
    using BoolAction = std::function<void(bool)>;

    WIRED(QQuickItem, goPanel, GOPanel);
    WIRED(QQuickItem, face, Face);
    WIRED(Label, lblBody, LblBody);
    WIRED(Button, lblOK, LblOK);
    WIRED(Button, lblCancel, LblCancel);
    WIRED(Picture, img, Img);
    static inline BoolAction OnEndDialog;  // gets the answer, a frame after closing; stays set

    static void OpenDialog(const QString &body, const QString &ok, const QString &cancel, const BoolAction &OnEnd,
        const QString &tex = "");
    // With use = false nothing shows, and true is the answer on the next frame.
    static void OpenDialog(std::same_as<bool> auto use, const QString &body, const QString &ok, const QString &cancel,
        const BoolAction &OnEnd)
    {
        use ? OpenDialog(body, ok, cancel, OnEnd) : Answer(OnEnd, true);
    }
    static void AvoidFinger();  // the question just opened: a thumb that taps on doesn't answer it
    Q_INVOKABLE void CloseDialog(bool result);
    static bool IsLeaving();  // answered, but still to be seen

signals:
    void liftChanged();

protected:
    void OnWake() override { OnEndDialog = {}; }

private:
    static void Answer(const BoolAction &OnEnd, bool result);
    int opening = 0;
    double lift = 0;
};
