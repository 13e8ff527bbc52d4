#pragma once
#include "Label.h"
#include "Picture.h"
#include "Singleton.h"
#include "UsingSkillListManager.h"

struct ServerStoredRankingData;

// A closer look at a ranked adventurer, and the way to report its name or last words.
class EasyCharaViewManager : public Behaviour, public Singleton<EasyCharaViewManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    std::shared_ptr<ServerStoredRankingData> ThisCorpse;
    WIRED(QQuickItem, goDialog, GODialog);
    WIRED(Label, lblName, LblName);
    WIRED(Picture, imgJob, ImgJob);
    WIRED(Label, lblBody, LblBody);
    WIRED(Label, lblDead, LblDead);
    WIRED(UsingSkillListManager, skills, Skills);
    QString ReportID;
    bool Reported = false;  // since it was opened

    void SetVisual(const std::shared_ptr<ServerStoredRankingData> &Corpse, const QString &okey);
    Q_INVOKABLE void OnClickReport();

protected:
    void OnDisable() override { SceneObject::SetActive(GODialog, false); }  // with the rankings

private:
    void AskForReason();
    void SendReport(const QString &reason);
};
