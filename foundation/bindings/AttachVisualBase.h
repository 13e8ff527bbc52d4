#pragma once
#include "Behaviour.h"

// Hands a value to the widget on its own object: at once when that is switched on, else as soon as it is.
//
//   GameLabel { AttachVisualText { id: lblName } }       lblName->SetBody("WORD_NAME")
class AttachVisualBase : public Behaviour {
    Q_OBJECT

public:
    using Behaviour::Behaviour;
    bool IsSet = false;  // the value is drawn

    virtual void AfterSetBody();  // by every setter
    virtual bool HasUI() const { return false; }
    virtual void SetVisual() {}

protected:
    void OnEnable() override { DrawIfNew(); }
    template<class T> T *Widget() const { return qobject_cast<T *>(parent()); }

private:
    void DrawIfNew();
};
