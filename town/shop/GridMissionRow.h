#pragma once
#include "GridRowBase.h"
#include "Label.h"
#include "Picture.h"

class ExMasterData;
class TownMissionManager;
struct StoredTriggeredMasterData;

// An offer of a shop, a bargain or a mission, and all that is written about it.
struct RowMissionData : RowDataBase {
    enum Kind { MISSION, SHOP_ITEM, BARGAIN };
    struct Texts {
        QString Body = {}, Reward = {}, Type = {}, Progress = {};  // Reward: of a mission; else the price
    };

    RowMissionData(Kind kind, const ExMasterData *row) : RowType(kind), mission(row) {}
    Kind RowType;
    const ExMasterData *mission;                            // the row of "mission", "shopitem" or "lab"
    const StoredTriggeredMasterData *TargetData = nullptr;  // holds the progress of a mission

    Texts Written() const;
    QString FilterText() const;
    QString Memo() const;
    QString HelpLink() const;  // empty for most
    double ThisRate() const;   // per cent
    QString MissionIcon() const;
    QString MissionTypeName() const;
    QString MissionLastOneDay() const;  // when it begins anew
};

// A row of the shop's panel. A price that can't be paid is red.
class GridMissionRow : public GRID_ROW(RowMissionData) {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridRowBase<::RowMissionData>::GridRowBase;
    using RowMissionData = ::RowMissionData;

    WIRED(Picture, imgIcon, ImgIcon);
    WIRED(Label, lblBody, LblBody);
    WIRED(Label, lblMemo, LblMemo);
    WIRED(Label, lblReward, LblReward);
    WIRED(Label, lblProgress, LblProgress);
    WIRED(Label, lblType, LblType);
    WIRED_LIST(QQuickItem, lblRewardingArrow, LblRewardingArrow);
    WIRED(QQuickItem, goRewards, GORewards);
    WIRED(QQuickItem, goBtnHelp, GOBtnHelp);
    WIRED(Picture, imgIconReward, ImgIconReward);
    WIRED(Picture, imgIconPrice, ImgIconPrice);
    QPointer<TownMissionManager> Panel;

    void SetVisual() override;
    void OnClickEvent() override;
    Q_INVOKABLE void OnClickHelpBtn();

private:
    void ShowExchange(const QString &priceIcon, const QString &rewardIcon);
};
