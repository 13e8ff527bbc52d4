#pragma once
#include "Button.h"

// On or off. `changed` tells of every new state, except one set silently.
class Toggle : public Button {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isOn READ IsOn WRITE SetOn NOTIFY isOnChanged)

public:
    using Button::Button;

    bool IsOn() const { return on; }
    void SetOn(bool value);
    void SetOnSilently(bool value);

signals:
    void changed(bool on);
    void isOnChanged();  // for the look, also when set silently

protected:
    void Click() override;

private:
    bool on = false;
};
