#pragma once
#include "Behaviour.h"

// Opens a page, for a button.
class PWebViewOpener : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString title MEMBER Title)
    Q_PROPERTY(QString url MEMBER URL)
    Q_PROPERTY(bool useLang MEMBER UseLang)

public:
    using Behaviour::Behaviour;
    QString Title, URL;
    bool UseLang = true;  // both are keys of texts

    Q_INVOKABLE void DoOpen();
};
