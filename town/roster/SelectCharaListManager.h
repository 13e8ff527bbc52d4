#pragma once
#include "DUVService.h"
#include "GridPanelBase.h"

class EasyCharaViewManager;
class Label;
struct SelectCharaRowData;
Q_MOC_INCLUDE("EasyCharaViewManager.h")

// A list of adventurers: the player's roster on the home panel, or a ranking. A loading overlay ends when it stands.
class SelectCharaListManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;
    using Entries = QList<DUVService::DUVRankingData>;

    // Of rankings only
    WIRED_OPTIONAL(EasyCharaViewManager, charaView, charaView);
    WIRED_OPTIONAL(Label, lblStatus, LblStatus);  // says that a list is awaited, empty or can't be had

    void SetListForSelect();  // the roster, and an empty slot while it has room

    // Rankings are fetched anew each time. An entry that can't be read is left out.
    void SetListForRanking(const QString &key, bool versus = false);
    void SetListForRecentDead(bool versus = false);
    void SetListForClearRate(const QString &key);
    void SetRankingData(const Entries &entries, bool versus, const QString &key);
    void SetRankingClearRate(const Entries &entries);

protected:
    void AfterSetData() override;

private:
    void Request(const QString &key, const std::function<void(const Entries &)> &Build);
    void ShowRanking(const RowList<SelectCharaRowData> &rows);
    void SetStatus(const QString &key);
    int requests = 0;
};
