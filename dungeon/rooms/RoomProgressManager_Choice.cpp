#include "RoomProgressManager.h"
#include "AppSettingManager.h"
#include "ClosingStep.h"
#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "DUVManager.h"
#include "LoadingManager.h"
#include "Masters.h"
#include "N.h"
#include "PlayedChara.h"
#include "ServerTimeManager.h"
#include "SingleSessionManager.h"
#include "Tell.h"
#include "UserData.h"
#include "WhileAlive.h"

using Ranking = DUVService::DUVRankingData;
using Adventurer = std::shared_ptr<StoredCharaData>;

static bool CanMeetOthers() { return DeployManager::HasInternet() && UserData::IsEnablePlatformLogin(); }

void RoomProgressManager::OnClickSelectNextRoom(int index)
{
    if (index < 0) return;
    ClosingStep("DGN-ROM-001", [=, this] {
        if (!AppSettingManager::Service()->IsOpened(
                DeployManager::CurrentGameVersionNumber(), ServerTimeManager::Now()))
            return DeployManager::CloseForNotPlayable(L::S("TEXT_ERROR_NEW_VERSION"));
        if (SingleSessionManager::S()->IsDuplicated())
            return DeployManager::CloseForNotPlayable(L::S("DC-Err-AppIsAlreadyRunning"));
        if (Chara().ProgressRooms.size() < Masters::Values.TotalRoomNumInProgress) Chara().ResetFloorRoomsData();
        const StoredRoomData &room = *Chara().ProgressRooms.at(index);
        if (room.ContainAnyKarmaBattle()) OnClickSelectNextRoomKarma(index);
        else if (room.ContainAnyRomaer()) OnClickSelectNextRoomRoamer(index);
        else _OnClickSelectNextRoom(index);
    });
}

// ---- adventurers of other players

// One of those that can be read, or none. One's own copies stand in the lists, too: they come last.
static Adventurer DrawAnother(const QList<Ranking> &entries)
{
    for (const bool own : {false, true}) {
        QList<Ranking> left = entries;
        left.removeIf([own](const Ranking &entry) { return (entry.poster == UserData::UserID()) != own; });
        while (!left.isEmpty()) {
            const Ranking entry = left.takeAt(N::Dice(0, int(left.size())));
            const Adventurer other = StoredCharaData::OfAnotherPlayer(entry.body);
            if (!other) continue;
            other->ParentUserID = entry.poster;  // whatever the record says
            return other;
        }
    }
    return nullptr;
}

// Asks for the best of a category, and hands over one of them.
static void FetchOne(const QString &category, const std::function<void(const Adventurer &)> &OnEnd)
{
    LoadingManager::OpenLoading("");
    DUVManager::S()->GetHighScore(
        category, UserData::UserID(), UserData::UserPS(),
        [OnEnd](const QList<Ranking> &entries) { OnEnd(DrawAnother(entries)); },
        [OnEnd](const QString &error) {
            qWarning().noquote() << error;
            OnEnd(nullptr);
        });
}

void RoomProgressManager::OnClickSelectNextRoomKarma(int index)
{
    if (!DeployManager::CanPlayVersus())
        return TellText(L::S("TEXT_ALERT_VERSUS_OUT_OF_SPAN", DeployManager::VersusOpenTime()));
    if (Chara().ThisScoreVersion != DeployManager::Values.VersusScoreKey && !DeployManager::IsDebugMode()
        && !DeployManager::IsAdmin())
        return TellText(L::S("TEXT_ALERT_OLD_VERSION_KARMA_CHARA"));
    if (!CanMeetOthers()) return TellText(L::S("TEXT_ALERT_NOT_PLATFORM_LOGIN"));
    FetchOne(DeployManager::Values.VersusScoreKey, WhileAlive(this, [this, index](const Adventurer &found) {
        if (!found) {
            LoadingManager::CloseLoading();
            return TellText(L::S("TEXT_ALERT_VERSUS_NO_OPPO"));
        }
        Chara().LastEncounterRoamerOpenKey = found->ParentUserID;
        SetLoadedCorpse(found->CharaBattler, found->LastMessage, index);
    }));
}

void RoomProgressManager::OnClickSelectNextRoomRoamer(int index)
{
    if (Chara().ThisScoreVersion != DeployManager::Values.ScoreKey || !CanMeetOthers())
        return SetRandomCreatedCorpse(index);
    FetchOne(Chara().RoamerScoreCategoryKey(), WhileAlive(this, [this, index](const Adventurer &found) {
        const bool isWeaker = found && found->CharaBattler->Level() * 1.2f < Chara().CharaBattler->Level();
        if (!isWeaker) return SetRandomCreatedCorpse(index);
        Chara().LastEncounterRoamerOpenKey = found->ParentUserID;
        SetLoadedCorpse(found->CharaBattler, found->LastMessage, index);
    }));
}

// ---- into the room

static bool IsMeeting(const StoredRoomEventData &event)
{
    return event.RoomType == Run::ROOM_TYPE_OPENED_PLAYER_CORPSE || event.RoomType == Run::ROOM_TYPE_ROAMER
        || event.RoomType == Run::ROOM_TYPE_VERSUS_BATTLE;
}

void RoomProgressManager::SetRandomCreatedCorpse(int index)
{
    for (const auto &event : Chara().ProgressRooms.at(index)->NewRoomEvents) {
        if (!IsMeeting(*event)) continue;
        const Fighter wanderer = ControllerMain::RandomCreatedCharaBattler();
        wanderer->ConvertEnemyLevel(Chara().CharaBattler->Level());
        event->SetCorpse(wanderer, "");
    }
    _OnClickSelectNextRoom(index);
}

void RoomProgressManager::SetLoadedCorpse(const Fighter &fighter, const QString &message, int index)
{
    fighter->CanRun = 0;
    fighter->RunOK = false;
    fighter->ConvertEnemyLevel(Chara().CharaBattler->Level());
    for (const auto &event : Chara().ProgressRooms.at(index)->NewRoomEvents)
        if (IsMeeting(*event)) event->SetCorpse(fighter, message);
    _OnClickSelectNextRoom(index);
}

void RoomProgressManager::_OnClickSelectNextRoom(int index)
{
    LoadingManager::CloseLoading();
    const GridRoomProgressRow *row = Card(index + 1);
    StoredBattlerData &player = *Chara().CharaBattler;
    if (row && row->ThisData && !row->ThisData->CanSee() && player.HasP("EFL00071"))  // Leap in the Dark
        player.ReduceCooldownToAllSkill(99, true, true);
    if (ControllerMainv3 *steps = ControllerMainv3::Instance())
        steps->BehindFade([=] {
            ClosingStep("DGN-ROM-004", [=] {
                Chara().GoProgressRoom(index);
                steps->OnDoneSelectRoom();
            });
        });
}
