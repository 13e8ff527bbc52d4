#pragma once
#include "PanelRotater.h"
#include "Run.h"
#include "Singleton.h"
#include "StringSet.h"

struct StoredEquipData;

// The dungeon scene: the run being played (its statics are those of Run) and the panels on which it is played.
class ControllerMain : public Behaviour, public Singleton<ControllerMain>, public Run {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PanelRotater *rotater MEMBER Rotater)
    Q_PROPERTY(QQuickItem *goMenu MEMBER GOMenu)

public:
    using Behaviour::Behaviour;

    static inline StringSet KeptDialogs;                   // texts that the room choice shows, one after another
    static inline bool OpeningMenu = false;                // the menu was asked for out of turn

    QPointer<PanelRotater> Rotater;
    QPointer<QQuickItem> GOMenu;

    static bool CanOperate();                              // the player may act in the machine's current state

    // What the room's newest event offers; none without one.
    static std::shared_ptr<StoredEquipData> ChangingEquip();
    static void SetChangingEquip(const std::shared_ptr<StoredEquipData> &item);
    static ExMasterData *ChangingEquipJob();
    static void SetChangingEquipJob(const ExMasterData *job);

    void PlayDungeonBGM();
    Q_INVOKABLE void CloseGlobalMenu();
};
