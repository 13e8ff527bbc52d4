#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "Routine.h"
#include "Singleton.h"
#include "StringSet.h"

// Short messages, one after another. Each stays for 3.5 s of game time; a touch anywhere shows the next at once.
class ToastManager : public Behaviour, public Singleton<ToastManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, goPanel, GOPanel);
    WIRED(Label, lblBody, LblBody);
    static inline StringSet BodyStock;   // waiting ones, oldest first; equal texts may wait twice
    static inline float AutoClose = -1;  // seconds until the next one may show; -1: at once

    static void AddBody(const QString &body);
    static void KeepFree(double seconds);  // its place, for other news: new messages wait, in real time
    static void TakeBack();                // the one that shows: it comes again
    // All that was told before: it comes again when the condition has ended. What a tap brings meanwhile shows at once.
    static Routine SetAsideWhile(std::function<bool()> isReading);
    static void OpenDialog();  // the next one; hides the line when none waits
    Q_INVOKABLE void CloseDialog() { OpenDialog(); }

protected:
    void OnWake() override;
    void OnUpdate() override;

private:
    qint64 openedAt = -1;  // the newest press by then: it may have opened the line, and doesn't close it
};
