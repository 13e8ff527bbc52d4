/*
 * Measures saving and loading of a large made-up profile. The free functions build the profile
 * from parts, and Game puts it into a headless stage with a stubbed network and saves it once, so
 * that each row starts with a stored profile. Saving and Loading compare the real path with the
 * bare work on the same JSON text, while LongestFrame looks for the worst single frame after a
 * save is asked for. A Game has to live as long as its measurement, since its destructor closes
 * the stage.
 */
#include "Bench.h"
#include "CV1UserDataLoaderManager.h"
#include "Http.h"
#include "N.h"
#include "Preferences.h"
#include "S.h"
#include "ServerTimeManager.h"
#include "Stage.h"
#include "StoredUserData2.h"
#include "Template.h"
#include "TextCipher.h"
#include "UserData.h"
#include "Zip.h"
#include "UDL.h"

namespace {

// Each state is appended empty and then filled through last(), so the list and its entries are
// built in one pass. A count of 0 gives an empty list.
Records<StoredStateData> States(int count)
{
    Records<StoredStateData> states;
    for (int i = 0; i < count; ++i) {
        states.append(std::make_shared<StoredStateData>());
        states.last()->EffectID = QString("EF%1").arg(N::Dice(0, 400), 6, 10, QChar('0'));
        // Six names have the indexes 0 to 5, so this relies on Dice leaving out its upper bound.
        states.last()->ParamKey = QStringList{"STR", "VIT", "DEX", "AddDmg", "Thorns", "Regene"}[N::Dice(0, 6)];
        // Eighths have an exact binary form and up to three decimals in the text: 1001 gives
        // 125.125.
        states.last()->value = N::Dice(0, 4000) / 8.0;
        states.last()->LastTurn = N::Dice(0, 12);
    }
    return states;
}

std::shared_ptr<StoredBattlerData> Fighter()
{
    auto fighter = std::make_shared<StoredBattlerData>();
    fighter->ByName = "墓掘りのヨハン";
    fighter->CurrentParamList = States(80);
    fighter->EquipParamList = States(20);
    fighter->FoodParamList = States(20);
    fighter->TempParamList = States(40);
    for (int i = 0; i < 5; ++i) {
        fighter->Skills.append(std::make_shared<StoredUsingSkillData>());
        fighter->Skills.last()->SkillID = "SK00012" + QString::number(i);
        fighter->Skills.last()->States = States(2);
    }
    return fighter;
}

// Both fighters are built in full, so one adventurer carries twice the 160 states of Fighter,
// besides those of the skills, and 400 log entries with markup.
std::shared_ptr<StoredCharaData> Adventurer()
{
    auto chara = std::make_shared<StoredCharaData>();
    chara->OpenKey = S::R(16);
    chara->CharaBattler = Fighter();
    chara->CurrentEnemyBattler = Fighter();
    chara->CurrentRoom = std::make_shared<StoredRoomData>();
    for (int i = 0; i < 6; ++i) chara->ProgressRooms.append(std::make_shared<StoredRoomData>());
    for (int i = 0; i < 400; ++i) {
        chara->BattleLogList.append(std::make_shared<StoredBattleLogData>());
        chara->BattleLogList.last()->Title = "Turn " + QString::number(i);
        chara->BattleLogList.last()->Body =
            QString("<color=#F80>Gaunt Sexton</color> takes <color=#F00>%1</color> damage, %2 left")
                .arg(N::Dice(0, 900))
                .arg(N::Dice(0, 9000));
    }
    return chara;
}

// A year of play: thousands of parts, contracts, unlock keys and log lines, ten adventurers in the middle of a fight.
std::shared_ptr<StoredUserData2> YearsProfile()
{
    auto profile = std::make_shared<StoredUserData2>();
    for (int i = 0; i < 3000; ++i) {
        profile->StrSet.Gain("Dict-" + QString::number(i * 7));
        // The 3000 rounds meet 1000 names, so each counter is gained three times: Counter5 with 5,
        // 1005 and 2005. The keys of the line above are all different.
        profile->FreeVals.Gain("Counter" + QString::number(i % 1000), i);
        profile->PossLabParts.append(std::make_shared<StoredLabPartsData>());
        profile->PossLabParts.last()->ParamKey = "STR";
        profile->PossLabParts.last()->value = N::Dice(1, 40);
        profile->Contracts.append(std::make_shared<StoredContractData>());
        profile->Contracts.last()->OpenKey = S::R(8);
        profile->Contracts.last()->ByName = "血の契約";
        profile->Contracts.last()->States = States(3);
    }
    for (int i = 0; i < 10; ++i) profile->Charas.append(Adventurer());
    return profile;
}

// The game with that profile, as far as saving needs it.
class Game {
public:
    Game()
    {
        // Requests are answered at once, within the call, so no network delay gets into the times.
        // It has to be set before the scene and the profile come up.
        Http::Transport = [](const HttpRequest &, const Http::OnReply &answer) {
            answer({200, R"({"id":""})", {}, {}});
            return true;
        };
        Stage::I().Open({.Headless = true, .RootLayer = ""});
        ServerTimeManager::SetServerStartTime(DateTime(2026, 1, 15));
        auto *scene = new QQmlComponent(Stage::I().Engine(), Stage::I().Engine());
        // UserData and the loader manager are scene items here, so they are created from a small
        // QML scene before the static calls below use them.
        scene->setData(
            "import Game\nimport QtQuick\nItem { UserData { } CV1UserDataLoaderManager { } SavingMark { } }", {});
        Template::Create(scene, Stage::I().Canvas());
        UserData::SetThisData(YearsProfile());
        // This first save gives Loading something to load, and keeps the cost of a first write out
        // of the timed ones.
        UserData::SaveDataImmediately();
    }
    ~Game()
    {
        Stage::I().Close();
        Http::Reset();
    }
};

double Saving()
{
    const Game game;
    // Taken after Game has set its profile, and outside the timed work, so the yardstick packs and
    // encrypts a finished text.
    const QByteArray text = Json::Write(*UserData::ThisData());
    return Bench::RatioWithWaits([] { UserData::SaveDataImmediately(); },
        [&] {
            Zip::Pack(text);
            TextCipher::Encrypt(text);
        });
}

double Loading()
{
    const Game game;
    const QByteArray text = Json::Write(*UserData::ThisData());
    // Loading goes on over several frames, so the stage is stepped until the loader reports its
    // end; timing the start alone would miss most of the work.
    const auto load = [] {
        UDL::Instance()->StartLoadFirst();
        Stage::I().StepUntil(&UDL::IsLoadFinished);
    };
    return Bench::Ratio(
        load, [&] { Json::Read<StoredUserData2>(text); }, 21, Preferences::Reload);
}

// SaveData may spread its work, so 61 * 60 = 3660 frames, 61 seconds of play, are watched after
// each call and the slowest is kept. The least of 15 such maxima is used, because a chance
// disturbance can only make a frame longer.
double LongestFrame()
{
    const Game game;
    double least = qInf();
    for (int save = 0; save < 15; ++save) {
        UserData::SaveData();
        double most = 0;
        for (int frame = 0; frame < 61 * 60; ++frame) most = std::max(most, Bench::WallTime([] { Stage::I().Step(); }));
        least = std::min(least, most);
    }
    // Both are in seconds, so the result counts frame lengths: 0.05 s at 60 frames a second gives
    // 3.
    return least / Stage::FrameLength;
}

}  // namespace

BENCH_ROW("save: a year's profile in both places, to compressing and encrypting its text", 1.5, Saving)
BENCH_ROW("save: loading a year's profile, to parsing its text", 2, Loading)
BENCH_ROW("save: the longest frame in which a year's profile is saved, to a frame at 60 a second", 3, LongestFrame)
