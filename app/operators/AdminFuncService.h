#pragma once
#include "GridPanelBase.h"
#include "RowDataExDropdown.h"
#include <QString>
#include <functional>

class ExMasterData;

// The operators' menu behind the status line: switches of this session, tests that destroy stored data, grants to the
// account and changes to the running adventurer. Its texts are written for the operators, in their language.
class AdminFuncService {
public:
    static void OpenMenuList();  // nothing for other players
    static void AfterDoReloadMenu();

    static inline bool NeverSleep = false;       // the screen's; a desktop has nothing that follows it
    static constexpr int MostFill = 16'000'000;  // characters of blank data

private:
    using Action = std::function<void()>;
    using TextAction = std::function<void(const QString &)>;
    using Rows = QList<ExMasterData *>;
    using RowAction = std::function<void(const ExMasterData &)>;
    struct Entry {
        QString Key, Label;
        Action Do = {};
    };
    static QList<Entry> Entries();

    static void Ask(const QString &question, const QString &cancel, const TextAction &OnText);
    static void AskAmount(const QString &question, const std::function<void(double, const QString &)> &OnAmount);
    static void Confirm(const QString &question, const Action &OnOK);
    static std::shared_ptr<RowDataExDropdown> Choice(const QString &key, const QString &body);
    static void Offer(const QString &title, const RowList<RowDataExDropdown> &choices, const TextAction &OnPick);

    // ---- the session
    static void DoAutoTestFlg();
    static void DoSetAutoTestSpeed();
    static void DoSetTestRandStats();
    static void DoSetShowPerf();
    static void DoSetSleepTimeout();
    static void DoTestBanner();
    static void DoTestVideoAds();
    static void DoNote();
    static void DoSetTime();
    static void DoPurchaseForceFail();
    static void DoWebHelp();
    static void SetBattlerModeP();
    static void SetBattlerModeE();

    // ---- stored data (_Storage)
    static void DoDeletePPs();
    static void DoCheckPPKey();
    static void DoDeleteSaveFile();
    static void DoListCopies();
    static void DoFillBlankSaveFile();
    static void DoForceFailSave();
    static void DoSpoilPlatformSave();
    static void DoSpoilSaveFile();
    static void DoResetRetakeDL();
    static void DoTempPay();
    static void DoMakeJson();
    static void DoMakeBytes();
    static void DoTestRetake();

    // ---- grants (_Grants)
    static void OfferRows(const QString &title, const Rows &rows, const RowAction &OnPick);
    static void OfferGrants(
        const QString &title, const Rows &rows, const std::function<QString(const ExMasterData &)> &Grant);
    static void OfferStates(
        const QString &title, const QString &lasting, const std::function<void(const QString &, double)> &Apply);
    static void DoAchieveAdd();
    static void DoListCurr();
    static void DoListUJob();
    static void DoListUAmulet();
    static void DoListUFood();
    static void DoListULab();
    static void DoListCState();
    static void DoListCFood();
    static void DoListCSkill();
    static void DoListRoamer();
};
