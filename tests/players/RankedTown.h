#pragma once
#include "BMS.h"
#include "Label.h"
#include "LocalServer.h"
#include "RankingManager.h"
#include "RowExDD2.h"
#include "SelectCharaRowData.h"
#include "GridSelectCharaRow.h"
#include "ServerStoredRankingData.h"
#include "ExDD2.h"
#include "TextField.h"
#include "dungeon/LiveRun.h"
#include <gmock/gmock.h>

// A player with one adventurer, who looks at the rankings.
class RankedTown : public LiveRun {
protected:
    void SetUp() override
    {
        LiveRun::SetUp();
        ReadSeasonPage();
        for (const m_newsprefab &news : BMS::All<m_newsprefab>()) UserData::SetStrKey(news.ID);
    }
    void InviteTownsfolk()
    {
        service->InviteTownsfolk();
        Settle();
    }

public:
    static std::string Read(const char *path)
    {
        const auto *label = qobject_cast<Label *>(Find(path));
        return label ? label->ReadText().toStdString() : "(not shown)";
    }
    static QList<GridSelectCharaRow *> Rows()
    {
        const SelectCharaListManager *list = RankingManager::Instance()->RankList;
        Stage::I().StepUntil([&] { return !list->UnderLoading; });
        QList<GridSelectCharaRow *> rows;
        for (const auto &row : list->GridRows) rows.append(SceneObject::Get<GridSelectCharaRow>(row));
        return rows;
    }
    static GridSelectCharaRow *OwnRow()
    {
        for (GridSelectCharaRow *row : Rows())
            if (row->ImgFrame->Color() == Qt::green) return row;
        return nullptr;
    }
    // Through the list of categories, by a part of the name.
    static void Choose(const QString &name)
    {
        Tap("rankingPanel/category");
        Tap("list/filter");
        Stage::I().Type(name);
        Settle();
        Tap(ExDD2::Instance()->ListView->RowView(0));
    }

    static void TapSkill() { Stage::I().Tap(Find("skills")->childItems().first()); }
    static void Die()
    {
        ASSERT_TRUE(Reach("SelectPAct"));
        Settle();
        Hero().SetHP(0);
        TapSkill();
        ASSERT_TRUE(Reach("GameOver"));
        Settle();
    }
    static void AwaitTown()
    {
        ASSERT_TRUE(Stage::I().StepUntil([] { return Scenes::I().Current() == "town"; }));
        ASSERT_TRUE(StageTest::Reach("Idle"));
        Settle();
    }
    static void CloseRun()
    {
        Tap("closeRun");
        Tap("wordsSend");
        AwaitTown();
    }
};
