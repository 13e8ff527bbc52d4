/*
 * Sets up a throwaway data folder, loads assets and tables, and steps the stage until the town is
 * idle; the destructor undoes this for the next benchmark. Much of the state is global, so two of
 * these must not live at once.
 */
#pragma once
#include "ControllerTown.h"
#include "GameService.h"
#include "Http.h"
#include "Machine.h"
#include "Masters.h"
#include "Preferences.h"
#include "Scenes.h"
#include "Stage.h"
#include "UserData.h"
#include <QTemporaryDir>

// While it lives, a new profile stands in the town with nothing open.
class VisitedTown {
    const QTemporaryDir folder;
    // Members are made in the order of declaration: the folder exists before it is put in place,
    // and the service starts after that.
    const QDir before = std::exchange(Machine::I().Data, QDir(folder.path()));

public:
    const GameService Service;

    VisitedTown()
    {
        Preferences::Reload();
        Stage::I().Open({.Headless = true});
        // Counts the two loads down as they report back, whatever their result. The callbacks
        // refer to this local, so the constructor waits for zero.
        int loading = 2;
        AssetBundleManager::Instance()->Init2([&](bool) { --loading; });
        Masters::Instance()->Init([&](bool) { --loading; });
        Stage::I().StepUntil([&] { return !loading; });
        UserData::SetStrKey("SeasonNews-SE000001");
        Scenes::I().Load("town");
        const auto isIdle = [] {
            const auto *town = SceneObject::FindActive<ControllerTown>();
            return town && town->ThisFsm->Current() == "Idle";
        };
        if (!Stage::I().StepUntil(isIdle)) qFatal("The town was not reached.");
        Stage::I().Step(60);
    }
    ~VisitedTown()
    {
        Stage::I().Close();
        Http::Reset();
        Masters::Clear();
        UserData::PreparedForSave = false;
        // The old folder comes back before the preferences are read again. The temporary one is
        // deleted after this body, when nothing points to it any more.
        Machine::I().Data = before;
        Preferences::Reload();
    }
};
