#include "Analytics.h"
#include "AsyncManager.h"
#include "AudioManager.h"
#include "BMQ.h"
#include "Button.h"
#include "ConfirmManager.h"
#include "ControllerMain.h"
#include "DUVManager.h"
#include "DUVRankingManager.h"
#include "DeployManager.h"
#include "FadeManager.h"
#include "L.h"
#include "Label.h"
#include "LoadingManager.h"
#include "MainVersusManager.h"
#include "MasterQuery.h"
#include "Picture.h"
#include "PlayedChara.h"
#include "S.h"
#include "Scenes.h"
#include "ServerStoredRankingData.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "TextField.h"
#include "TextureManager.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WebHelper.h"
#include "WhileAlive.h"
#include "m_league.h"

static bool IsForVersus() { return Chara().ThisDungeon() && Chara().ThisDungeon()->ForVersus(); }
static bool IsOfThisVersion() { return Chara().ThisScoreVersion == DeployManager::Values.ScoreKey; }
static bool CanSendAnything() { return DeployManager::HasInternet() && UserData::IsEnablePlatformLogin(); }

// ---- the summary

static QString ScoreText()
{
    const QString score = S::F("{0:N0}", Chara().CurrentScore);
    return Chara().CurrentScore >= UserData::GetFreeValue("BestScore") ? S::F("{0} <color=#FB0>Best!</color>", score)
                                                                       : score;
}

static QString Story()
{
    QString story = Chara().GetAllLogForDefeat();
    for (const QString &line : Chara().AdvLog) story += line + "\n";
    const QString cause = Chara().CharaBattler->SlayerCauseName;
    if (!cause.isEmpty()) story += "\n" + L::S("NM-DeathCause") + ": " + cause + "\n";
    return story + "\n" + L::S("TEXT_BODY_YOU_DIED");
}

void ControllerMain::OpenGameOverView()
{
    AudioManager::PlayBGM("audio.lose");
    Rotater->OpenPanel(PANEL_GAMEOVER);
    Chara().LastMessage = "";
    const ExMasterData *job = Chara().ThisJob();
    LblBodyDefeat->SetText(L::S(
        "TEXT_BATTLE_RESULT", Chara().ByName, job ? job->DispName() : "", Chara().CharaBattler->Level(), ScoreText()));
    for (const auto &picture : ImgJobCharas)
        if (SceneObject::IsActive(picture)) TextureManager::SetImage(picture, Chara().DispImage, Qt::gray);
    UserData::SaveDataImmediately();
    LblAdvLog->SetText(Story());
    SceneObject::SetActive(BtnRevive, !IsForVersus());
    const bool hadMatch = Chara().CurrentEnemyBattler && MainVersusManager::VersusBattleIsFinish();
    SceneObject::SetActive(BtnVersusResult, IsForVersus() && hadMatch);
    const int free = UserData::NumFreeRebirthPoss();
    BtnRevive->SetText(
        free > 0 ? L::S("WORD_BTN_REVIVE_FREE", L::S("WORD_CONSUMABLE_REBIRTH"), free) : L::S("WORD_BTN_REVIVE"));

    StartRoutine(ToastManager::SetAsideWhile([this] { return Rotater->CurrentIdx == PANEL_GAMEOVER; }));
}

void ControllerMain::OpenCurrentEventForVersus()
{
    if (!MainVersusManager::VersusBattleIsFinish()) return AudioManager::PlayBGM("audio.lastboss");
    PlayDungeonBGM();
    Rotater->OpenPanel(PANEL_VERSUS);
}

// ---- last words: other players read them on this adventurer's corpse. Without readers nobody is asked for them.

void ControllerMain::OnClickCloseGameOver()
{
    if (Chara().LastMessage.isEmpty()) Chara().LastMessage = UserData::GetCorpseLastMessage();
    IPFComment->SetText(Chara().LastMessage);
    if (DeployManager::IsAutoTest()) return CloseComment(true);

    const auto enterNothing = WhileAlive(this, [this] {
        ToastManager::AddBody(L::S("DC-Err-CantScore-NoNetwork"));
        CloseComment(true);
    });
    if (!CanSendAnything() || !Chara().CanRegisterScore) return enterNothing();
    if (!RankingService::CanSendScore() || !(IsForVersus() || IsOfThisVersion())) return CloseComment(true);
    LoadingManager::OpenLoading("");
    DUVManager::S()->SetCredit(UserData::UserID(), UserData::UserPS());  // only a new login shows who is there
    DUVManager::S()->CheckLogin(WhileAlive(this,
                                    [this] {
                                        LoadingManager::CloseLoading();
                                        OpenComment();
                                    }),
        enterNothing);
}

void ControllerMain::OpenComment()
{
    IPFComment->SetText(Chara().LastMessage);
    SceneObject::SetActive(GOComment, true);
}

// ---- records

static void Send(const QString &category, const QString &body, qint64 score)
{
    DUVRankingManager::S()->SendRanking(category, body, score);
}
static QString PackedRow() { return S::DoZip(Chara().GetRankingData("")->StoredJson()); }

static void SendDied()
{
    DUVManager::S()->SendSimpleLog({}, {"Action", "Died", "Job", Chara().JobID, "Dungeon", Chara().ThisDungeonID(),
                                           "Floor", QString::number(Chara().CurrentFloor)});
}

static void SendRankings()
{
    const QString version = Chara().ThisScoreVersion, dungeon = Chara().ThisDungeonID();
    const qint64 score = qint64(Chara().CurrentScore), now = ServerTimeManager::UnixTime();
    const ExMasterData *job = Chara().ThisJob(), *season = MasterQuery::CurrentSeasonEvent();
    const bool isJailed = job && job->HasTag("jail");
    const QString row = PackedRow(), record = S::DoZip(Chara().StoredJson());

    Send(Chara().RoamerScoreCategoryKey(), record, now);
    Send(version + ".Recent", row, now);
    if (Chara().CurrentFloor > 10) Send(DeployManager::Values.VersusScoreKey, record, now);
    Send(version, row, score);
    if (job && job->HasTag("Ranking")) Send(version + "." + Chara().JobID, row, score);
    if (isJailed) Send(version + ".jail", row, score);
    if (isJailed && Run::DungeonValue("JailOnly") > 0) Send(version + "." + dungeon, row, score);
    if (BMQ::LeagueIsGoing() && Run::DungeonValue("League") > 0)
        Send(version + ".league." + BMQ::CurrentLeague()->ParamKey, row, score);
    if (season && Run::DungeonValue("SeasonPoint") > 0 && Chara().ThisDungeon()->IsActiveNow())
        Send(version + ".Season." + season->ID, row, score);
}

static void SendVersusResult()
{
    Chara().AlreadySendScore = true;
    UserData::SendPlatformLeaderboard(L::S("KEY_PLATFORM_LEADER_BOARD_VERSUS"), Chara().CurrentScore);
    LoadingManager::OpenLoading("");
    SendDied();
    Send(Chara().ThisScoreVersion + ".Result", PackedRow(), qint64(Chara().CurrentScore));
}

static void SendResult()
{
    Chara().AlreadySendScore = true;
    const QString dungeonBoard = L::S("KEY_PLATFORM_LEADER_BOARD_" + Chara().ThisDungeonID());
    UserData::SendPlatformLeaderboard(L::S("KEY_PLATFORM_LEADER_BOARD_BEST"), Chara().CurrentScore);
    if (!dungeonBoard.isEmpty()) UserData::SendPlatformLeaderboard(dungeonBoard, Chara().CurrentScore);
    SendRankings();
    SendDied();
    LoadingManager::CloseLoading();
    for (const QString &of : {QString(), Chara().JobID, Chara().ThisDungeonID()})
        UserData::SetMaxFreeValue("BestScore" + Chara().ThisScoreVersion + of, Chara().CurrentScore);
}

void ControllerMain::CloseComment(bool result)
{
    SceneObject::SetActive(GOComment, false);
    if (!result) return;
    Chara().LastMessage = IPFComment->Text();
    UserData::SetMissionsValue("TotalScore", Chara().CurrentScore);
    UserData::SetMissionsValue("TotalScore-" + Chara().ThisDungeonID(), Chara().CurrentScore);
    UserData::UpdateCorpseMessage(Chara().LastMessage);

    if (IsForVersus() && Chara().CanRegisterScore) {
        SendVersusResult();
    } else if (CanSendAnything() && IsOfThisVersion() && !Chara().AlreadySendScore && Chara().CanRegisterScore) {
        SendResult();
    } else if (CanSendAnything() && !IsOfThisVersion()) {
        AsyncManager::AddDelayedAction(1.3, [] { ToastManager::AddBody(L::S("TEXT_ALERT_OLD_VERSION_CHARA")); });
        SendDied();
    }
    FinishWholeBattle();
}

// ---- the adventurer leaves the roster

static void CountRun()
{
    using Key = UserData::ANALYTICS_KEY;
    UserData::AddMissionsValue("Death", 1);
    UserData::AddMissionsValue("Death-" + Chara().JobID, 1);
    UserData::SetBestScore(Chara().ThisScoreVersion, Chara().JobID, Chara().CurrentScore);
    UserData::AnalyticsAddValue(Key::PLAYNUM, Run::GainAchiveCount);
    const double runs = UserData::GetAnalyticsValue(Key::PLAYNUM);
    if (runs >= 100) UserData::SendPlatformAchivement(L::S("KEY_PLATFORM_ACHIVE_CORPSES"), runs);
    UserData::AnalyticsAddJobValue(Chara().JobID, Key::PLAYNUM, 1);
    UserData::AnalyticsAddValue(UserData::NameOf(Key::DIFFNUM) + "-" + Chara().ThisDungeonID(), 1);
}

static void AskForReview()
{
    if (DeployManager::IsAutoTest()) return;  // it would open the page and wait there for ever
    if (!ControllerMain::CanSendReviewIntroduce()) return;
    ConfirmManager::OpenDialog(
        L::S("TEXT_CONFIRM_REVIEW_APP"), L::S("WORD_DO_REVIEW"), L::S("WORD_NEVER_REVIEW"), [](bool yes) {
            if (yes) WebHelper::OpenURL(L::S("URL_REVIEW_APP_AND"));
            UserData::SetStrKey("FinishReview");
        });
}

void ControllerMain::FinishWholeBattle()
{
    UserData::PutAutoBackup();
    UserData::ApplyTempPayingSoulstone();
    CountRun();
    UserData::DeleteChara(CurrentChara);
    UserData::SaveData();
    SetHeaderValue();
    LoadingManager::OpenLoading("");
    const Action ask = IsForVersus() ? Action() : AskForReview;  // a lost duel is no moment for it
    FadeManager::OpenFade(1, Qt::black, [ask] {
        Analytics::CustomEvent("Clear",
            {{"Job", Chara().JobID}, {"Food", Chara().FoodID}, {"Amulet", Chara().AmuletID},
                {"Floor", QString::number(Chara().CurrentFloor)}, {"Score", S::F("{0}", Chara().CurrentScore)}});
        Scenes::I().Load("town");
        AsyncManager::AddDelayedAction(0.3, [ask] { FadeManager::CloseFade(0.3, Qt::black, ask); });
    });
}

bool ControllerMain::CanSendReviewIntroduce()
{
    return !UserData::HasStrKey("FinishReview") && UserData::ThisData() && UserData::ThisData()->Soulstone.gain >= 1000;
}
