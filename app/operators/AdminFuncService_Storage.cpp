/*
 * Tests how the game copes with lost, damaged or unusual stored data, and checks that the account
 * survives conversion. Deleting the save or the settings and the long read test ask for
 * confirmation first; the other actions start at once or after a text is entered. SaveJson
 * supplies the current account as text to the conversion checks and to the test that writes an
 * undecryptable save. The conversion checks report to the debug log, the others by dialog or
 * toast.
 */
#include "AdminFuncService.h"
#include "DebugHelper.h"
#include "DialogManager.h"
#include "L.h"
#include "LoadingManager.h"
#include "NumberEx.h"
#include "PlatformSaveService.h"
#include "Preferences.h"
#include "SaveFiles.h"
#include "SaveHelper.h"
#include "ServerTimeManager.h"
#include "StoredPurchasingData.h"
#include "StoredUserData2.h"
#include "S.h"
#include "TextCipher.h"
#include "ToastManager.h"
#include "UDL.h"
#include "UserData.h"

static QString SaveJson() { return S::ToJson(*UserData::ThisData()); }

// ---- tests that destroy

void AdminFuncService::DoDeletePPs()
{
    Confirm("設定キーをすべて削除します。よろしいですか？", [] {
        Preferences::DeleteAll();
        DialogManager::OpenDialog("削除しました！", "OK");
    });
}

void AdminFuncService::DoDeleteSaveFile()
{
    Confirm("セーブファイルを削除します。よろしいですか？", [] {
        SaveFiles::DeleteFile(SaveFiles::DefaultFile);
        DialogManager::OpenDialog("削除しました！", "OK");
    });
}

void AdminFuncService::DoFillBlankSaveFile()
{
    Ask("増やすバイト数の数値を指定", "Cancel", [](const QString &text) {
        int count = 0;
        // Accepts 0 to 16,000,000. A text that is no whole number, -1 or 16,000,001 ends here
        // without writing or a message.
        if (!NumberEx::TrySafeIntParse(text, count) || count < 0 || count > MostFill) return;
        const bool written = SaveFiles::Replace("Test.Fill.Blank", "Test.Fill.Blank", S::RandomString(count).toUtf8());
        DialogManager::OpenDialog(
            written ? QString::number(count) + "文字のデータを追加しました！" : "書き込みに失敗しました。", "OK");
    });
}

void AdminFuncService::DoForceFailSave()
{
    // Sets just the flag and touches no file. ConditionEnableer reads it for SAVE_FAILED, so
    // notices depending on it change at their next evaluation.
    UserData::SaveFailed = true;
    ToastManager::AddBody("セーブ失敗フラグをオンにしました。");
}

void AdminFuncService::DoSpoilPlatformSave()
{
    PlatformSaveService::I().SaveCloud(S::RandomString(32).toUtf8(),
        [](bool, const QString &) { ToastManager::AddBody("不正データをセットしました！"); });
}

void AdminFuncService::DoSpoilSaveFile()
{
    // Encrypts the real account with a random key that is kept nowhere. The file therefore holds
    // genuine cipher text that the game's own key can't open, which tests a different failure from
    // plain rubbish.
    SaveFiles::Replace(UserData::SAVE_FILE, UserData::SAVE_FILE,
        TextCipher::Encrypt(SaveJson().toUtf8(), S::RandomString(32).toUtf8()));
    ToastManager::AddBody("不正データをセットしました！");
}

// ---- checks

static bool CanReadSave()
{
    // A save that can't be decrypted counts as unreadable instead of ending the whole test. Only
    // CipherError is caught; other exceptions pass on.
    try {
        return !SaveHelper::LoadData(UserData::SAVE_KEY2).isEmpty();
    } catch (const CipherError &) {
        return false;
    }
}

// Each pass asks two questions, whether the save exists and whether it can be read, and adds 1 for
// each yes. With 5,000 passes a healthy save gives 10000/10000, while one that exists but can't be
// decrypted gives 5000/10000.
void AdminFuncService::DoCheckPPKey()
{
    Confirm("設定キーの読込を10,000回試します。よろしいですか？", [] {
        constexpr int Probes = 10'000;
        LoadingManager::OpenLoading("Checking...");
        int sum = 0;
        for (int pass = 1; pass <= Probes / 2; ++pass) {
            sum += SaveHelper::ExistSave(UserData::SAVE_KEY2) + CanReadSave();
            LoadingManager::SetPercent(double(pass) / Probes);
        }
        LoadingManager::CloseLoading();
        DialogManager::OpenDialog(QString("結果: %1/%2").arg(sum).arg(Probes), "OK");
    });
}

void AdminFuncService::DoListCopies() { DialogManager::OpenDialog(UDL::Instance()->strGetLoadedDataListDebug(), "OK"); }

static void LogStep(const char *step, const QString &text)
{
    DebugHelper::L(QString("[OptionAdmin.DoMakeJson %1] ").arg(step) + text);
}

static QString Truth(bool value) { return value ? "True" : "False"; }

// Compares the text before and after a round trip through an object. A field that is never written
// to JSON is missing from both texts, so "True" says nothing about it.
void AdminFuncService::DoMakeJson()
{
    const QString json = SaveJson();
    LogStep("1", json);
    const auto copy = S::FromJson<std::shared_ptr<StoredUserData2>>(json);
    LogStep("2", "made data from json");
    const QString again = S::ToJson(*copy);
    LogStep("3", again);
    LogStep("4", "same? " + Truth(again == json));
}

// Checks two separate conversions of the same text: steps 2 to 4 go through bytes, 2-1 and 4-1
// through Base64.
void AdminFuncService::DoMakeBytes()
{
    const QString json = SaveJson();
    LogStep("1", json);
    const QByteArray bytes = S::ToBytes(json);
    LogStep("2", "made bytes from json");
    const QString base64 = S::ToBase64(json);
    LogStep("2-1", base64);
    const QString again = S::FromBytes(bytes);
    LogStep("3", again);
    LogStep("4", "same? " + Truth(again == json));
    LogStep("4-1", Truth(S::FromBase64(base64) == json));
}

// ---- cool-downs and purchases

void AdminFuncService::DoResetRetakeDL()
{
    Preferences::Delete("download-retake3");
    ToastManager::AddBody("再ダウンロード可能になりました。");
}

void AdminFuncService::DoTestRetake()
{
    Ask("使用するキーを入力", "Cancel", [](const QString &key) {
        constexpr int Wait = 15;
        // The first use of a key starts a wait of 15 seconds; asking again within it shows the
        // time left instead of starting anew.
        if (UserData::CheckRetakeTime(key)) {
            UserData::SetRetakeTime(key, Wait);
            return ToastManager::AddBody(L::F("Retakeをセットしました。 key={0} sec={1}", key, Wait));
        }
        // The end of the wait is stored under "Retake." and the key. Rounding up below shows 3.2
        // seconds as 4, so the message never says 0 while some time is left.
        const double left = UserData::GetFreeValue("Retake." + key) - ServerTimeManager::Now2().Value;
        ToastManager::AddBody(L::F("まだ待機中です。 key={0} sec={1}", key, std::ceil(left)));
    });
}

void AdminFuncService::DoTempPay()
{
    const auto purchase = std::make_shared<StoredPurchasingData>();
    // The random part keeps repeated test purchases apart; both identifiers share it.
    purchase->OpenKey = purchase->ServerReceiptID = "Test:" + S::RandomString(16);
    purchase->ItemID = "SS000007";
    purchase->Price = 10'800;
    purchase->Amount = 16'000;
    purchase->ReceiptBody = S::RandomString(128);
    purchase->json = S::RandomString(128);
    purchase->signature = S::RandomString(32);
    purchase->payload = S::RandomString(32);
    // From here on the account has an unsent payment, so EXIST_UNSENT_PAYMENT holds at its next
    // evaluation. No store takes part; the receipt fields are random text.
    UserData::ThisData()->TempPurchasing.append(purchase);
    UserData::SaveData();
    ToastManager::AddBody("追加しました！ " + purchase->OpenKey);
}
