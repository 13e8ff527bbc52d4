#pragma once
#include "GridRowBase.h"
#include "Label.h"
#include "MasterRowData.h"
#include "Picture.h"

struct DictRowData : MasterRowData {
    QString TitleName;
    QString IconPath, TexturePath;  // an icon, else a large picture
    QString DescBody;               // what reading it shows
    QString IncludeBody;
    QString UsingMasterLoad;  // "Skill": the row fills all this from ThisMaster
    bool ViewImage = false;   // reading it shows the picture large
    bool TouchToOpen = true;  // a tap reads it
    bool Opened = false;      // the player has met it
};

// A row for anything that the game's tables know, with its name and picture once the player has met it.
class GridAnyDictRow : public GRID_ROW(::DictRowData) {
    Q_OBJECT
    QML_ELEMENT

public:
    using DictRowData = ::DictRowData;
    using GridRowBase<DictRowData>::GridRowBase;

    WIRED(Label, lblTitle, LblTitle);
    WIRED(QQuickItem, lblClosed, LblClosed);  // marks what wasn't met yet
    WIRED(Picture, imgIcon, ImgIcon);
    WIRED(Picture, imgVisual, ImgVisual);

    void SetVisual() override;
    void OnClickEvent() override;
    Q_INVOKABLE void OnOpenReadDesc();  // also of what wasn't met

private:
    void LoadPicture();
    int drawing = 0;  // a picture that comes after the next drawing is dropped
};
