#pragma once
#include "GridRowBase.h"
#include "SceneObject.h"

// A small button with a link, a text to share, a message, a page of the content or a way into the town. Which of them
// is the operation that its scene calls.
class NewsPrefabRowManager : public GRID_ROW(RowDataBase) {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString urlLang MEMBER URLLang)
    Q_PROPERTY(QString urlTitleLang MEMBER URLTitleLang)
    Q_PROPERTY(bool checkOpenURL MEMBER CheckOpenURL)
    Q_PROPERTY(QString achievedMissionKeyCode MEMBER AchievedMissionKeyCode)
    Q_PROPERTY(QString tweetLang MEMBER TweetLang)
    Q_PROPERTY(QString tweetBody MEMBER TweetBody)
    Q_PROPERTY(QString dialogLang MEMBER DialogLang)

public:
    using GridRowBase::GridRowBase;
    QString URLLang, URLTitleLang;                     // text keys of the link's address and title
    bool CheckOpenURL = true;                          // ask before
    QString AchievedMissionKeyCode;                    // the mission that following the link serves
    QString TweetLang, TweetBody;                      // a text key, else the text itself
    QString DialogLang;                                // text key of a message, or of the name of a page
    QString URLJp, URLEn, DialogBodyJp, DialogBodyEn;  // carried, not read

    Q_INVOKABLE void OpenURL();
    Q_INVOKABLE void DoOpenURL(const QString &target);
    Q_INVOKABLE void Tweet();
    Q_INVOKABLE void OpenDialog();
    Q_INVOKABLE void OpenPrefabDialog();

    // In the town only
    Q_INVOKABLE void OpenSeasonEvent();
    Q_INVOKABLE void OpenLab();
    Q_INVOKABLE void OpenItemShop();
    Q_INVOKABLE void OpenMission();
    Q_INVOKABLE void OpenSeasonShop();
    Q_INVOKABLE void CloseAllDialogs();

    Q_INVOKABLE void DestroyThis() { SceneObject::Destroy(Object()); }
    Q_INVOKABLE void DoAction() {}
};
