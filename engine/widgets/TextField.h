#pragma once
#include <private/qquicktextinput_p.h>

// One line of text from the player, Japanese input included. `changed` tells of every new text as it stands there,
// except one set silently; `accepted` of the Enter key. Besides these it has all that a QML TextInput has:
// maximumLength, echoMode (TextInput.Password), inputMethodHints.
class TextField : public QQuickTextInput {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString placeholder READ Placeholder WRITE SetPlaceholder NOTIFY placeholderChanged)
    Q_PROPERTY(bool interactable READ IsInteractable WRITE SetInteractable NOTIFY interactableChanged)

public:
    explicit TextField(QQuickItem *parent = nullptr);

    QString Text() const;  // one line without blanks around it, whatever was pasted
    void SetText(const QString &value) { setText(value); }
    void SetTextSilently(const QString &value);
    QString Placeholder() const { return placeholder; }
    void SetPlaceholder(const QString &value);
    bool IsInteractable() const { return !isReadOnly(); }
    void SetInteractable(bool value);  // off: the text can still be selected and copied

signals:
    void changed(const QString &text);
    void placeholderChanged();
    void interactableChanged();

private:
    QString placeholder;
    bool silent = false;
};
