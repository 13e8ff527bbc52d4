#pragma once
#include "Behaviour.h"
#include "Button.h"
#include "Label.h"
#include "Singleton.h"
#include <concepts>

// A message with one button and, when wanted, goods that it tells of. Opening it again replaces text and callback: the
// callback of the opening before never runs.
class DialogManager : public Behaviour, public Singleton<DialogManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList goods MEMBER goods NOTIFY goodsChanged)

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;
    using Goods = QVariantList;  // each a map of icon and amount

    WIRED(QQuickItem, goPanel, GOPanel);
    WIRED(Label, lblBody, LblBody);
    WIRED(Button, lblOK, LblOK);
    static inline Action OnEndDialog;  // runs a frame after closing

    static void OpenDialog(const QString &body, const QString &ok, const Action &OnEnd = {}, const Goods &goods = {});
    // With use = false nothing shows, and the callback comes on the next frame.
    static void OpenDialog(
        std::same_as<bool> auto use, const QString &body, const QString &ok, const Action &OnEnd = {})
    {
        use ? OpenDialog(body, ok, OnEnd) : Skip(OnEnd);
    }
    // The game ends with it: only another one of its kind takes its place.
    static void OpenLast(const QString &body, const QString &ok, const Action &OnEnd);
    static bool IsOpen();
    Q_INVOKABLE void CloseDialog();

signals:
    void goodsChanged();

protected:
    void OnWake() override { OnEndDialog = {}; }

private:
    static void Skip(const Action &OnEnd);
    Goods goods;
    int opening = 0;
    bool isLast = false;
};
