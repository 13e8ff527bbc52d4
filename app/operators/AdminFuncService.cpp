/*
 * Runs the operators' menu and the tools for the current session. OpenMenuList turns Entries into
 * rows for Offer, which shows them in a dropdown and hands the picked key back; the key is then
 * looked up in a newly built list and its action run. Actions that need a value go on through Ask
 * or AskAmount. Switches change a shared flag or mode in place and reopen the menu through Redraw,
 * so the labels follow. The admin right is checked both when the menu opens and when a row is
 * picked.
 */
#include "AdminFuncService.h"
#include "BannerAdsManager.h"
#include "BrackwellInitializer.h"
#include "ConfirmManager.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "ExDD2.h"
#include "ExDropdownManager.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "NumberEx.h"
#include "PlayedChara.h"
#include "Preferences.h"
#include "ServerTimeManager.h"
#include "StonePurchaseManager.h"
#include "ToastManager.h"
#include "UserData.h"
#include "VideoAdsManager.h"
#include "WebViewManager.h"
#include <cmath>

// ---- the menu

static QString Switch(const QString &label, bool on) { return L::CL(label, on ? "FB0" : "999"); }

static QString Mode(const QString &label, UserData::BATTLE_MODE mode)
{
    return L::CL(label + UserData::strBattleMode(mode), UserData::colorBattleMode(mode));
}

// Built anew on each call, so colours and mode names show the present state, and entries for the
// account or the adventurer appear only while there is one. The key ties a picked row to its
// action and must be unique among entries that have one. An entry without Do, such as the
// separator, can be picked without effect.
QList<AdminFuncService::Entry> AdminFuncService::Entries()
{
    const Entry line{"", "--------------------"};
    QList<Entry> entries{
        {"AutoTest", Switch("セッション: 全自動テスト", DeployManager::IsAutoTest()), DoAutoTestFlg},
        {"ATSpeed", "セッション: 自動テスト速度調整", DoSetAutoTestSpeed},
    };
    // The label reads a flag of the adventurer itself, so it can be made only while there is one.
    if (Run::CurrentChara)
        entries += Entry{
            "RndStats", Switch("キャラクター: ランダム状態テスト", Chara().IsTestingRandStatus), DoSetTestRandStats};
    entries += QList<Entry>{
        {"ShowPerf", Switch("セッション: パフォーマンス表示", DeployManager::IsShowPerf()), DoSetShowPerf},
        {"SleepTimeout", Switch("セッション: 端末スリープ停止", NeverSleep), DoSetSleepTimeout},
        {"TestBanner", "セッション: バナー広告の強制表示", DoTestBanner},
        {"TestVideoAds", "セッション: ビデオ広告の強制表示", DoTestVideoAds},
        {"Note", "セッション: 通知登録", DoNote},
        {"SetTime", "セッション: サーバ時刻指定", DoSetTime},
        {"AchieveAdd", "セッション: 実績の任意達成", DoAchieveAdd},
        {"PurchaseForceFail", Switch("セッション: 購入強制失敗", StonePurchaseManager::ForceFail), DoPurchaseForceFail},
        {"DeleteAllPPs", "設定キーをすべて削除", DoDeletePPs},
        {"CheckPPKeys", "設定キーの連続読込テスト", DoCheckPPKey},
        {"DeleteAllSaveFile", "セーブファイルを削除", DoDeleteSaveFile},
        {"CheckUDL", "バックアップ一覧", DoListCopies},
        {"FillBlankSaveFile", "セーブファイルを空データで埋める", DoFillBlankSaveFile},
        {"ForceFailSave", "セーブ失敗扱いにする", DoForceFailSave},
        {"EnterInvalidDataToPLSave", "PlatformSaveに不正なデータを入れる", DoSpoilPlatformSave},
        {"EnterInvalidDataToSaveFile", "セーブファイルに不正な暗号データを入れる", DoSpoilSaveFile},
        {"ResetRetakeDL", "セーブデータ管理 再DL強制許可", DoResetRetakeDL},
        line,
    };
    if (UserData::ThisData())
        entries += QList<Entry>{
            {"Curr", "アカウント: 通貨", DoListCurr},
            {"UJob", "アカウント: しょくぎょう", DoListUJob},
            {"UAmulet", "アカウント: アミュレット", DoListUAmulet},
            {"UFood", "アカウント: まのけいやく", DoListUFood},
            {"ULab", "アカウント: ラボパーツ", DoListULab},
            {"TempPay", "アカウント: 一時購入データ作成", DoTempPay},
            {"MakeJson", "アカウント: セーブJSON", DoMakeJson},
            {"MakeBytes", "アカウント: bytes", DoMakeBytes},
            {"TestRetakeFunc", "アカウント: Retake check", DoTestRetake},
            {"LoseAllItems", "アカウント: Steamアイテムリセット"},
        };
    if (Run::CurrentChara)
        entries += QList<Entry>{
            line,
            {"CState", "キャラクター: 一時状態", DoListCState},
            {"CFood", "キャラクター: 永続状態", DoListCFood},
            {"CGear", "キャラクター: でんせつのぶぐ"},
            {"CSkill", "キャラクター: スキル拾得", DoListCSkill},
            {"CEnemy", "キャラクター: 敵出現"},
            {"Roamer", "キャラクター: 敵出現", DoListRoamer},
            {"PInvin", Mode("戦闘: P無敵状態: ", UserData::DebugNextPlayerBattleMode), SetBattlerModeP},
            {"EInvin", Mode("戦闘: E無敵状態: ", UserData::DebugNextEnemyBattleMode), SetBattlerModeE},
        };
    entries += Entry{"WebHelp", "Testing: Webヘルプ", DoWebHelp};
    return entries;
}

void AdminFuncService::OpenMenuList()
{
    // Redraw and AfterDoReloadMenu also come through here, so they need no check of their own.
    if (!DeployManager::IsAdmin()) return;
    RowList<RowDataExDropdown> choices;
    for (const Entry &entry : Entries()) choices.append(Choice(entry.Key, entry.Label));
    Offer("Operator", choices, [](const QString &key) {
        for (const Entry &entry : Entries())  // as they are now: the run may have ended behind the menu
            if (entry.Key == key && entry.Do) entry.Do();
    });
}

void AdminFuncService::AfterDoReloadMenu()
{
    ExDD2::Close();
    OpenMenuList();
}

// ---- its dialogs

std::shared_ptr<RowDataExDropdown> AdminFuncService::Choice(const QString &key, const QString &body)
{
    const auto row = std::make_shared<RowDataExDropdown>();
    row->InnerKey = key;
    row->Body = body;
    return row;
}

// Shared by the menu and the lists opened from it. After a valid pick the dropdown is left to
// OnPick, which may close it, fill it with another list or leave it; a cancelled or refused pick
// closes it here.
void AdminFuncService::Offer(const QString &title, const RowList<RowDataExDropdown> &choices, const TextAction &OnPick)
{
    const auto answer = [OnPick](bool picked, const QString &key) {
        // Must come before OnPick: a switch ends in Redraw, which sets this to true for the menu
        // it reopens, and clearing it afterwards would undo that.
        ExDropdownManager::SetScrollRevert(false);
        if (picked && DeployManager::IsAdmin()) OnPick(key);
        else ExDropdownManager::CloseDialog();
    };
    ExDropdownManager::OpenDialog(choices, answer, false);
    ExDropdownManager::SetNum(title);
}

// An empty text is treated like a cancel, so OnText can rely on having at least one character.
void AdminFuncService::Ask(const QString &question, const QString &cancel, const TextAction &OnText)
{
    const auto answer = [OnText](bool ok, const QString &text) {
        if (ok && !text.isEmpty()) OnText(text);
    };
    InputTextConfirmManager::OpenIPFDialog(question, "OK", cancel, answer, "");
}

// Hands on the number together with the text as typed, so that a message can repeat the operator's
// own spelling. Infinity and NaN are refused here because they would spoil any total they were
// added to; the sign isn't checked.
void AdminFuncService::AskAmount(const QString &question, const std::function<void(double, const QString &)> &OnAmount)
{
    Ask(question, "cancel", [OnAmount](const QString &text) {
        double amount = 0;
        if (NumberEx::TrySafeDoubleParse(text, amount) && std::isfinite(amount)) OnAmount(amount, text);
    });
}

void AdminFuncService::Confirm(const QString &question, const Action &OnOK)
{
    ConfirmManager::OpenDialog(question, "OK", "Cancel", [OnOK](bool ok) {
        if (ok) OnOK();
    });
}

// ---- the session

static void Redraw()  // at the same place of the list
{
    ExDropdownManager::SetScrollRevert(true);
    AdminFuncService::OpenMenuList();
}

// Takes the flag by reference, so one function serves switches that live in different classes. The
// change must come before Redraw, which reads the flag again for the label.
static void Invert(bool &on)
{
    on = !on;
    Redraw();
}

// Steps to the next mode and wraps after EASYDEATH. If that were 3, mode 2 would lead to 3, and 3
// to (3 + 1) % 4 = 0. This needs modes numbered without gaps from 0 with EASYDEATH last; one added
// behind it would never be reached.
static void Advance(UserData::BATTLE_MODE &mode)
{
    mode = UserData::BATTLE_MODE((mode + 1) % (UserData::EASYDEATH + 1));
    Redraw();
}

void AdminFuncService::DoSetTestRandStats() { Invert(Chara().IsTestingRandStatus); }
void AdminFuncService::DoSetSleepTimeout() { Invert(NeverSleep); }
void AdminFuncService::DoPurchaseForceFail() { Invert(StonePurchaseManager::ForceFail); }
void AdminFuncService::SetBattlerModeP() { Advance(UserData::DebugNextPlayerBattleMode); }
void AdminFuncService::SetBattlerModeE() { Advance(UserData::DebugNextEnemyBattleMode); }

void AdminFuncService::DoAutoTestFlg()
{
    DeployManager::SetIsAutoTest(!DeployManager::IsAutoTest());
    // Reads the flag just flipped above, so the order counts: time runs at scale 8 while the test
    // is on and goes back to 1 when it is turned off.
    ServerTimeManager::SetTotalTimeScale(DeployManager::IsAutoTest() ? 8 : 1, true);
    Redraw();
}

void AdminFuncService::DoSetShowPerf()
{
    DeployManager::SetIsShowPerf(!DeployManager::IsShowPerf());
    Redraw();
}

void AdminFuncService::DoSetAutoTestSpeed()
{
    Ask("AUTO TEST時の速度倍率を指定", "Cancel", [](const QString &text) {
        const float speed = NumberEx::SafeFloatParse(text);
        // NaN passes the first comparison, since comparing it with 0 is false; only isfinite stops
        // it.
        if (speed <= 0 || !std::isfinite(speed)) return;
        BrackwellInitializer::SetAutoTestSpeedScale(speed);
        ToastManager::AddBody("速度を指定しました。 x" + TextFormat::Number(speed, "0.0"));
    });
}

void AdminFuncService::DoTestBanner()
{
    BannerAdsManager::ShowBanner();
    ToastManager::AddBody("バナー表示を開始!");
}

void AdminFuncService::DoTestVideoAds()
{
    // The three callbacks only report what happened; no reward is granted here.
    VideoAdsManager::S()->ShowRewardedVideo([] { ToastManager::AddBody("ビデオ表示を開始!"); },
        [] { ToastManager::AddBody("ビデオ表示→スキップを開始!"); },
        [] { DialogManager::OpenDialog(L::CL("ビデオ表示時にエラーを検知！", "900"), "OK"); });
}

void AdminFuncService::DoNote()
{
    // Only stores a text with the current time under this key. As the toast tells the operator,
    // notifications must then be switched on in the settings and the app put to sleep.
    Preferences::Set("Admin.Note.Test", "This is notification test. " + ServerTimeManager::Now().ToText("u"));
    ToastManager::AddBody("登録可能になりました！\n設定画面で通知をオンにして、アプリをスリープしてください。");
}

void AdminFuncService::DoSetTime()
{
    Ask("設定時刻を入力", "cancel", [](const QString &text) {
        const auto time = ServerTimeManager::TryParse(text);
        // A text that can't be read as a time leaves the clock as it was, without a message.
        if (!time) return;
        ServerTimeManager::SetServerStartTime(*time);
        ToastManager::AddBody("設定しました！ +" + time->ToText("yyyy/MM/dd HH:mm:ss"));
    });
}

void AdminFuncService::DoWebHelp()
{
    // The default applies only while the variable is unset. A site given there should have no
    // slash at its end, since the path added below begins with one.
    const QString site = qEnvironmentVariable("CINDERVAULTS_HELP_SITE", "https://cindervaults.invalid");
    WebViewManager::OpenURL(
        site + "/view/cv1-help/", "Cindervaults Help", [] { ToastManager::AddBody("WebViewを閉じました。"); },
        [] { DialogManager::OpenDialog("WebView展開に失敗しました。", "OK"); });
}
