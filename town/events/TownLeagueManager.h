#pragma once
#include "AttachVisualRawImage.h"
#include "AttachVisualText.h"
#include "NewsPrefabRowManager.h"

// The running league: its name, period and banner, and the ways to its ranking, rewards and missions.
class TownLeagueManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(AttachVisualText, lblName, LblName);
    WIRED(AttachVisualText, lblSpan, LblSpan);
    WIRED(AttachVisualRawImage, imgMain, ImgMain);
    WIRED(NewsPrefabRowManager, btnURL, BtnURL);

    Q_INVOKABLE void OnClickOpenRanking();
    Q_INVOKABLE void OnClickOpenRewards();
    Q_INVOKABLE void OnClickOpenMissions();

protected:
    void OnEnable() override;
};
