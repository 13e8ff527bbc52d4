#pragma once
#include "Behaviour.h"
#include "Singleton.h"
#include "Widgets.h"

class ExMasterData;

// The sheet of a job: picture, description, first skills, four ratings, and on request its traits and first equipment.
class JobInformationDialog : public Behaviour, public Singleton<JobInformationDialog> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, targetGMO, TargetGMO);
    WIRED(Picture, imgStand, ImgStand);
    WIRED(Label, lblName, LblName);
    WIRED(Label, lblBody, LblBody);
    WIRED(Label, lblParam, LblParam);
    static inline const ExMasterData *SelectedJob = nullptr;
    static inline QString SelectedVisual;

    static void OpenDialog(const ExMasterData *job, const QString &visual);
    static QString Description(const ExMasterData &job);  // and the skills that it begins with
    static QString Preview(const ExMasterData &job);      // the same with the ratings, to compare before buying
    static QString GetParamBar(int rating);               // of five
    void SetVisual();
    Q_INVOKABLE void OnClickOpenParam();
    Q_INVOKABLE void OnClickCloseWindow();
};
