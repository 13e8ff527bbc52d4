#pragma once
#include "CancelOperationManager.h"
#include "ExDD2.h"
#include "ExDropdownManager.h"
#include "Flaws.h"
#include "InputTextConfirmManager.h"
#include "players/RankedTown.h"
#include <span>

// The way is taps, by the paths that StageTest::Find takes. "#2" is that row of the open list, counted from 0, and
// "#2/select" a part of it; "yes" agrees to the open question, "=words" answers a request for a text.
struct Screen {
    const char *Name, *Way;
    bool IsDialog = false;  // else what a first visit explains is closed
};

// A picture of every screen and dialog, in both languages, as pictures/screen-<name>-<language>.png. Each is checked
// for flaws in three shapes of the window; a flawed shape is photographed too.
class PictureTour : public RankedTown, public testing::WithParamInterface<const char *> {
protected:
    void SetUp() override
    {
        RankedTown::SetUp();
        GameLanguage::Choose(GetParam());
        LangManager().InitLang();
    }

    static void Look(const QString &screen)
    {
        const QString name = "screen-" + screen + '-' + GetParam();
        Photograph(name);
        for (const QSize shape : {QSize(450, 975), QSize(1200, 700), QSize(450, 800)}) {
            Stage::I().Resize(shape);
            Stage::I().Step(2);
            const QString shaped = QString("%1-%2x%3").arg(name).arg(shape.width()).arg(shape.height());
            const QStringList flaws = FlawsOnScreen();
            for (const QString &flaw : flaws) ADD_FAILURE() << "FLAW " << qPrintable(shaped + ' ' + flaw);
            if (!flaws.isEmpty()) Photograph(shaped);
        }
    }

    static QQuickItem *Target(const QString &step)
    {
        if (!step.startsWith('#')) return Find(step);
        const int number = step.mid(1).section('/', 0, 0).toInt();
        QQuickItem *row = Shows("dropdown") ? ExDropdownManager::Instance()->Grid->GridRows.value(number).data()
                                            : ExDD2::Instance()->ListView->RowView(number);
        return row && step.contains('/') ? row->findChild<QQuickItem *>(step.section('/', 1)) : row;
    }

    static void CloseExplanation()
    {
        if (!Message().isEmpty() || !Question().isEmpty()) Answer(false);
    }

    static void Walk(const QString &way)
    {
        for (const QString &step : way.split(' ', Qt::SkipEmptyParts)) {
            SCOPED_TRACE(qPrintable(step));
            if (step == "yes") {
                Answer(true);
            } else if (step.startsWith('=')) {
                InputTextConfirmManager::Instance()->IPFBody->SetText(step.mid(1));
                Tap("input/ok");
            } else {
                CloseExplanation();
                Tap(Target(step));
            }
            Stage::I().StepUntil([] { return !IsCovered(); });
        }
    }

    // Each from the screen that shows now, to which the back key leads again.
    static void Tour(std::span<const Screen> screens)
    {
        const auto depth = [] { return CancelOperationManager::Instance()->Nodes.size(); };
        const qsizetype home = depth();
        for (const Screen &screen : screens) {
            SCOPED_TRACE(screen.Name);
            Walk(screen.Way);
            if (screen.IsDialog) EXPECT_TRUE(!(Question() + Message()).isEmpty() || Shows("input")) << "no dialog";
            else CloseExplanation();
            Look(screen.Name);
            for (int presses = 0; depth() > home && presses < 8; ++presses) Back();
            ASSERT_EQ(depth(), home) << "the back key doesn't lead out";
        }
    }
};
