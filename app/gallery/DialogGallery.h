#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "ReceiveDialogManager.h"

// Opens every dialog, toast, cover and notice, with texts as short, long and hostile as they come.
class DialogGallery : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblAnswer, LblAnswer);  // what the last dialog answered
    WIRED_OPTIONAL(QQuickItem, receiveDialog, ReceiveDialog);

    Q_INVOKABLE void Speak(const QString &language);
    Q_INVOKABLE void Message();
    Q_INVOKABLE void LongMessage();
    Q_INVOKABLE void HostileMessage();
    Q_INVOKABLE void Confirm();
    Q_INVOKABLE void LongConfirm();
    Q_INVOKABLE void PictureConfirm();
    Q_INVOKABLE void Input();
    Q_INVOKABLE void Receive(bool chest);
    Q_INVOKABLE void Toast();
    Q_INVOKABLE void LongToast();
    Q_INVOKABLE void Popup(QQuickItem *over);
    Q_INVOKABLE void Fade();
    Q_INVOKABLE void Load();
    Q_INVOKABLE void BlockTouches();
    Q_INVOKABLE void Notices();
    Q_INVOKABLE void Page();

private:
    void Answer(const QString &text)
    {
        if (LblAnswer) LblAnswer->SetText(text);
    }
};
