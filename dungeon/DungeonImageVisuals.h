#pragma once
#include "Behaviour.h"
#include "Widgets.h"

class ExMasterData;

// The window of a dungeon: its name and picture, what is special there, and a piece of advice. Fills itself once, until
// it has been closed.
class DungeonImageVisuals : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool held MEMBER IsHeld)

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblName, LblName);
    WIRED(Label, lblBody, LblBody);
    WIRED(Label, lblTips, LblTips);
    WIRED(Picture, imgBody, ImgBody);
    WIRED(Picture, imgAdventurer, ImgAdventurer);  // who goes there; nobody in the town
    WIRED(Picture, imgJob, ImgJob);
    WIRED(Label, lblJobName, LblJobName);
    WIRED(Picture, imgIcon25F, ImgIcon25F);
    WIRED(Label, lblIcon25F, LblIcon25F);
    WIRED(Picture, imgIcon100F, ImgIcon100F);
    WIRED(Label, lblIcon100F, LblIcon100F);
    bool CanDo = true;
    bool IsHeld = false;  // a finger rests on it: it is still being read

    void SetVisual(const ExMasterData *dungeon, const ExMasterData *job = nullptr);  // with how far that job has come
    Q_INVOKABLE void CloseWindow();

protected:
    void OnDisable() override { CloseWindow(); }  // with the screen that it covers

private:
    void SetJob(const ExMasterData &dungeon, const ExMasterData *job);
};
