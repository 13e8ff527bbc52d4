#pragma once
#include "Button.h"
#include "Label.h"
#include "SelectCharaListManager.h"
#include "Singleton.h"

// The ranking screen: turns the player's choice of a category into the key of a list.
class RankingManager : public Behaviour, public Singleton<RankingManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    WIRED_OPTIONAL(QQuickItem, goCategoryList, GOCategoryList);  // for a scene that has a list of its own
    WIRED(SelectCharaListManager, rankList, RankList);
    WIRED(Label, lblName, LblName);  // of the category; empty for the total ranking
    WIRED(Label, lblRange, LblRange);
    WIRED(Button, btnPlatform, BtnPlatform);
    static inline QString SelectedListKey;  // the category's open key; empty for the total ranking

    void OpenRanking();
    void OnOpeningVersusRanking();
    void OnOpeningCurrentSeason();
    void OnOpeningCurrentleague();
    Q_INVOKABLE void OnOpenSelectCategory();
    void OnSelectCategory(const QString &openKey, const QString &title);
    Q_INVOKABLE void OnClickOpenPlatform();
    void OnChangeDDRankingJob();  // loads the selected list
};
