#pragma once
#include "Behaviour.h"
#include "Button.h"
#include "Label.h"
#include "Singleton.h"
#include "TextField.h"
#include <optional>

// Asks for a text. The answer comes inside CloseDialog, also the text of a cancelled one.
class InputTextConfirmManager : public Behaviour, public Singleton<InputTextConfirmManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool asksForCode MEMBER asksForCode NOTIFY asksForCodeChanged)

public:
    using Behaviour::Behaviour;
    using Answer = std::function<void(bool, const QString &)>;

    WIRED(QQuickItem, goPanel, GOPanel);
    WIRED(Label, lblBody, LblBody);
    WIRED(Button, lblOK, LblOK);
    WIRED(Button, lblCancel, LblCancel);
    WIRED(TextField, ipfBody, IPFBody);  // its placeholder is the hint
    static inline Answer OnEditDialog;   // stays set

    static constexpr int AnyLength = 32767;  // as in every field

    // Without a prepared text the field keeps what was typed last.
    static void OpenIPFDialog(const QString &body, const QString &ok, const QString &cancel, const Answer &OnEnd,
        const std::optional<QString> &prepared = {}, const QString &placeholder = "", int longest = AnyLength);
    // The same for a code, which is noted or typed letter by letter: it stands in the face of codes.
    static void OpenCodeDialog(const QString &body, const QString &ok, const QString &cancel, const Answer &OnEnd,
        const QString &prepared = "");
    Q_INVOKABLE void CloseDialog(bool result);

signals:
    void asksForCodeChanged();

protected:
    void OnWake() override { OnEditDialog = {}; }

private:
    bool asksForCode = false;
};
