#pragma once
#include "Behaviour.h"
#include "RecycledList.h"
#include "Singleton.h"

// A scrolling dialog for an object template or for a document: a short text with a row on each line, see
// DataRowCommmonPrefab. What can't be loaded closes it and still runs OnEnd.
class PrefabDialogManager : public Behaviour, public Singleton<PrefabDialogManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;
    WIRED(QQuickItem, goPanel, GOPanel);  // the dialog
    WIRED(QQuickItem, tfGrid, TFGrid);    // where an object template stands
    WIRED(RecycledList, list, List);
    static inline Action OnEndDialog;  // runs inside CloseDialog; stays set
    bool Prepared = false;
    QStringList CurrentBodys;

    // Buttons of documents that lead to a screen; the town says how while it is the scene. Elsewhere they only close.
    static inline Action OpenMissions, OpenSeasonEvent;

    static void OpenDialog(const QString &name, const Action &OnEnd = {});          // an object template
    static void OpenCommonPrefabs(const QString &name, const Action &OnEnd = {});   // a document of the content
    static void OpenRawBodyPrefabs(const QString &body, const Action &OnEnd = {});  // a document as text
    static bool IsOpen();
    Q_INVOKABLE void CloseDialog(bool DoOnEnd = true);

protected:
    void OnWake() override { OnEndDialog = {}; }

private:
    void Show(const QString &body, const Action &OnEnd);
    QQuickItem *MakeRow(int index);
};
