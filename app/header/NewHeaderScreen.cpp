/*
 * Draws the header and keeps it in step with the scene, the profile and arriving notices.
 * SetVisual is the full redraw; ResetVisual and SetFreeVals are static, look for an active header
 * first and do nothing without one. A version, hotfix or web page notice raises a static flag,
 * which outlives the header object, and the next tap on the menu asks the player about it.
 * Whispers are counted in UserData instead.
 */
#include "NewHeaderScreen.h"
#include "AudioManager.h"
#include "ConditionEnableer.h"
#include "ConfirmManager.h"
#include "ControllerMain.h"
#include "ControllerTown.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "Frame.h"
#include "L.h"
#include "LblHeaderSoulstone.h"
#include "Links.h"
#include "MasterQuery.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "Tell.h"
#include "TextureManager.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WebHelper.h"
#include "m_union.h"

void NewHeaderScreen::OnStart()
{
    // Captures no header, so it stays valid when the header that registered it is gone;
    // SetFreeVals looks for the current one on every call.
    const auto refresh = [] {
        SetFreeVals();
        ConditionEnableer::SetVisualAll();
    };
    // A static local is initialised once per process, so headers of later scenes don't add the
    // listener again. Otherwise each change would run refresh once for every header started so
    // far.
    static const bool listens = (UserData::OnHeaderChange.AddListener(refresh), true);
    Q_UNUSED(listens)
    SetVisual();
}

void NewHeaderScreen::SetVisual()
{
    PrepareReceiveNotice();
    const bool inDungeon = SceneObject::FindActive<ControllerMain>();
    SceneObject::SetActive(ScreenMain, true);
    SceneObject::SetActive(GMOShard, SceneObject::FindActive<ControllerTown>());
    SceneObject::SetActive(GMOFloor, inDungeon);
    // Without a character in the run the button keeps the picture it had.
    if (inDungeon && Run::CurrentChara && ImgBtnDungeon)
        TextureManager::SetSpriteImage(ImgBtnDungeon, Run::CurrentChara->ThisDungeon()->MiscIcon());
    SceneObject::SetActive(GMOButtonWhisper, DeployManager::HasInternet() && DUVManager::S()->IsReady());
    SceneObject::SetActive(GMOWhisperNotice, UserData::UnreadWhisper > 0);
    const bool isPending = NoticeVer || NoticeHot || NoticeWeb;
    if (ImgBtnMenu) ImgBtnMenu->setProperty("color", isPending ? QColor::fromRgbF(0.5, 0, 0) : QColor(Qt::black));
    FillFrees();
}

static NewHeaderScreen *Header() { return SceneObject::FindActive<NewHeaderScreen>(); }

void NewHeaderScreen::ResetVisual()
{
    if (NewHeaderScreen *header = Header()) header->SetVisual();
}

void NewHeaderScreen::SetFreeVals()
{
    DebugHelper::L("NewHeaderScreen.SetFreeVals()");
    if (NewHeaderScreen *header = Header()) Frame::Guard("free currencies", [=] { header->FillFrees(); });
}

void NewHeaderScreen::FillFrees()
{
    // Before a profile is loaded the rows are empty, which blanks every slot.
    const MasterRows rows = UserData::ThisData() ? MasterQuery::AvailableCurrentFreeCurrency() : MasterRows();
    for (int i = 0; i < Frees.size(); ++i) {
        if (!Frees[i]) continue;
        // Past the last row value gives null instead of failing: with two rows and four slots,
        // slots 2 and 3 are blanked. Rows beyond the last slot aren't shown.
        const ExMasterData *row = rows.value(i);
        if (!row) Frees[i]->SetBlank();
        else
            Frees[i]->SetVisual(row->DispImage(), TextFormat::Number(UserData::GetFreeValue(row->ParamKey())),
                L::F("{0}\n{1}", L::CL(row->DispName(), "FB0"), row->DispDesc()));
    }
}

// ---- buttons

void NewHeaderScreen::OnClickMenu()
{
    struct Notice {
        bool *Pending;
        const char *Text, *Address;
    };
    // The order is the precedence, and the loop stops at the first pending entry. With NoticeVer
    // and NoticeWeb both set, a tap asks about the version, and the web page waits for a tap after
    // that answer.
    const Notice notices[] = {{&NoticeVer, "DC-Alt-Realtime-VersionUp", "TEXT_SHARE_URL_FOR_WEB"},
        {&NoticeHot, "DC-Alt-Realtime-Hotfix", "URL-OFFICIAL_SITE"},
        {&NoticeWeb, "DC-Alt-Realtime-Webpage", "URL-OFFICIAL_SITE"}};
    for (const Notice &notice : notices) {
        if (!*notice.Pending) continue;
        const QString url = L::S(notice.Address);
        ConfirmManager::OpenDialog(Links::Below(L::S(notice.Text), url), L::S("WORD_OPEN_URL"), L::S("WORD_CANCEL"),
            [pending = notice.Pending, url](bool open) {
                *pending = false;
                // Either answer has cleared the flag by now, so the redraw can turn the button
                // black again. The header is looked up anew because the one that was tapped may be
                // gone; the pointer to the flag stays valid since the flags are static.
                ResetVisual();
                if (open) WebHelper::OpenURL(url);
            });
        break;
    }
    if (auto *town = SceneObject::FindActive<ControllerTown>()) town->OpenGrandMenu();
    else if (auto *dungeon = SceneObject::FindActive<ControllerMain>()) dungeon->OpenGlobalMenu();
}

void NewHeaderScreen::OnClickWhisper()
{
    // Tested again at the tap, because the button's visibility dates from the last SetVisual.
    if (DeployManager::HasInternet()) Chat->OpenList();
    else DeployManager::OpenErrorDialog("HDR-WHS-003", L::S("TEXT_ALERT_NOT_PLATFORM_LOGIN"), {});
}

void NewHeaderScreen::OnClickCurrency()
{
    SceneObject::SetActive(GMOCurrencyList, true);
    SetVisual();
}

void NewHeaderScreen::OnClickWarning(const QString &key) { TellByKey(key); }

void NewHeaderScreen::OnClickConnect() { ToastManager::AddBody(L::S("TEXT_ALERT_ALREADY_LOGIN")); }

// ---- notices

void NewHeaderScreen::PrepareReceiveNotice() { DebugHelper::L("Listener start!"); }

void NewHeaderScreen::TellNotice(bool &pending, const char *text)
{
    // Set before the redraw, which reads the flags to colour the menu button; the other way round
    // it would keep its old colour.
    pending = true;
    SetVisual();
    AudioManager::PlaySE("audio.parry");
    ToastManager::AddBody(L::S(text));
}

void NewHeaderScreen::DoNoticeVersion() { TellNotice(NoticeVer, "DC-Alt-Realtime-VersionUp"); }
void NewHeaderScreen::DoNoticeHotfix() { TellNotice(NoticeHot, "DC-Alt-Realtime-Hotfix"); }
void NewHeaderScreen::DoNoticeWebpage() { TellNotice(NoticeWeb, "DC-Alt-Realtime-Webpage"); }

void NewHeaderScreen::DoNoticeWhisper()
{
    // Raised first, since SetVisual shows the whisper mark only for a count above 0. SetVisual
    // doesn't reach the value labels and conditions, so both are refreshed separately.
    ++UserData::UnreadWhisper;
    SetVisual();
    LblHeaderSoulstone::SetValues();
    ConditionEnableer::SetVisualAll();
}

void NewHeaderScreen::DoNoticeRanking(const QString &name, std::optional<qint64> score)
{
    // A missing score leaves its place in the text blank, while a score of 0 is written as "0". If
    // the text itself is empty, neither sound nor toast follows.
    const QString text = L::S("TEXT_BODY_MSG_RANKING", name, score ? QString::number(*score) : "");
    if (text.isEmpty()) return;
    AudioManager::PlaySE("audio.slain");
    ToastManager::AddBody(text);
}

QString NewHeaderScreen::ChatChannelName()
{
    // IsSocial alone isn't enough: a player without a union gets the global channel, which is
    // separate for each language. If Ln() gives "en", that is "GlobalChat:en".
    const m_union *mine = IsSocial ? UserData::GetCurrentUnionMaster() : nullptr;
    return mine ? mine->ID : "GlobalChat:" + DeployManager::Ln();
}
