/*
 * Turns the rows of the townsfolk table into requests as a player's game would send them. All
 * reads the rows; Entries has Adventurer build a character from one and derives the ranking row
 * and the full record from it, while Whispers and Membership write chat posts. Rankings and posts
 * alike end in Entry, which gives them their id and packs them. Adventurer swaps the global
 * profile and the current character while it works, so nothing that needs the player's own may run
 * in between.
 */
#include "Townsman.h"
#include "BMS.h"
#include "ChatChannel.h"
#include "ContentStore.h"
#include "DeployManager.h"
#include "L.h"
#include "Masters.h"
#include "NeoMasterObject.h"
#include "Run.h"
#include "S.h"
#include "ServerStoredRankingData.h"
#include "StoredCharaData.h"
#include "StoredRankingUserData.h"
#include "StoredUserData2.h"
#include "TermStore.h"
#include "UserData.h"
#include <QScopeGuard>

static constexpr int SkillsOfJob = 3, MostSkills = 5;
static constexpr auto SyndicateCode = "Lanterns";  // one of the whispers gives it away

QList<Townsman> Townsman::All()
{
    const auto table = Json::Read<NeoMasterObject>(ContentStore::Bytes("townsfolk"));
    const QString language = DeployManager::IsJp() ? "Ja" : "";
    QList<Townsman> all;
    for (int row = 0; row < table.RecordNum; ++row) {
        const auto cell = [&](const QString &column) {
            // The values lie column by column: with 3 rows, the column at index 2 starts at 6, and
            // its row 1 is value 7. An unknown column has index -1, which makes the place
            // negative, and value() then returns a default value instead of failing.
            return table.ValueList.value(row + table.KeyList.indexOf(column) * table.RecordNum);
        };
        const auto named = [&](const char *column, const char *language) {
            return L::F(TermStore::I().Text("NM-Townsfolk", language), cell(column));
        };
        // Both names are made whatever the player's language, as the chats of both languages need
        // theirs.
        const QString name = named("Name", "English"), nameJa = named("NameJa", "Japanese");
        all.append({.ID = cell("ID"),
            .Name = DeployManager::IsJp() ? nameJa : name,
            .Epitaph = cell("Epitaph" + language),
            .JobID = cell("JobID"),
            .UnionID = cell("UnionID"),
            .DungeonID = cell("DungeonID"),
            .SlayerID = cell("SlayerID"),
            .Floor = cell("Floor").toInt(),
            .Level = cell("Level").toInt(),
            .Score = cell("Score").toLongLong(),
            .VersusScore = cell("VersusScore").toLongLong(),
            .ClearPoints = cell("ClearPoints").toLongLong(),
            .Whisper = cell("Whisper"),
            .WhisperJa = cell("WhisperJa"),
            .ChatName = name,
            .ChatNameJa = nameJa,
            .SyndicatePost = cell("SyndicatePost" + language)});
    }
    return all;
}

// Equipment and skills as a wanderer of its floor has them, behind the first skills of its job.
static void Outfit(StoredCharaData &chara, int level)
{
    StoredBattlerData &fighter = *chara.CharaBattler;
    // Copied before SetRandomCreate, since the list is read as the random finds afterwards. With
    // A, B, C from the job and B, D, E, F found, the result is A, B, C, D, E: B is held already,
    // and F comes when all five places are taken.
    auto skills = fighter.Skills.mid(0, SkillsOfJob);
    fighter.SetRandomCreate(chara);
    for (const auto &found : std::as_const(fighter.Skills)) {
        const bool held =
            std::ranges::any_of(skills, [&](const auto &skill) { return skill->SkillID == found->SkillID; });
        if (!held && skills.size() < MostSkills) skills.append(found);
    }
    fighter.Skills = skills;
    fighter.ConvertEnemyLevel(level);
    // Comes last, so that the hit points match the maximum after outfit and level are settled.
    fighter.SetHP(fighter.MaxHP());
}

// Made on an empty profile: it gets nothing of the player's, and the player's encyclopedia learns nothing of it.
std::shared_ptr<StoredCharaData> Townsman::Adventurer() const
{
    const auto chara = std::make_shared<StoredCharaData>();
    // The guard takes the player's profile and character before either is replaced, and puts them
    // back on every way out, an exception included.
    const auto restore = qScopeGuard([profile = UserData::ThisData(), played = std::exchange(Run::CurrentChara, {})] {
        UserData::SetThisData(profile);
        Run::CurrentChara = played;
    });
    UserData::SetThisData(std::make_shared<StoredUserData2>());

    chara->Init(Name, JobID, "", "", "");
    chara->CurrentFloor = Floor;
    Outfit(*chara, Level);
    chara->ThisDungeonTypes = int(Masters::GetByID(DungeonID)->Order());
    chara->ParentUserID = ID;
    chara->ParentUnionID = chara->CharaBattler->ParentUnionID = UnionID;
    chara->LastMessage = Epitaph;
    chara->CurrentScore = double(Score);
    return chara;
}

// Those that go by the score; of every league and season, whenever it runs.
QStringList Townsman::RankingsOf(const StoredCharaData &chara) const
{
    // The general list always comes first. A job tagged "Ranking" in a dungeon with a League value
    // above 0, for example, adds the job's key and then one key for each league.
    QStringList keys{DeployManager::Values.ScoreKey};
    const auto add = [&](const QString &openKey) { keys.append(Run::JobRankingKey(openKey)); };
    if (chara.ThisJob()->HasTag("Ranking")) add(JobID);
    if (chara.ThisJob()->HasTag("jail")) add("jail");
    if (chara.ThisDungeonValue("JailOnly") > 0) add(DungeonID);
    if (chara.ThisDungeonValue("League") > 0)
        for (const m_league &league : BMS::All<m_league>()) add("league." + league.ParamKey);
    if (chara.ThisDungeonValue("SeasonPoint") > 0)
        for (const ExMasterData *season : Masters::GetAll("season")) add("Season." + season->ID);
    return keys;
}

ServerRequest Townsman::Entry(const QString &category, const QString &body, qint64 score) const
{
    ServerRequest request;
    request.action = "score.max";
    // One id for each townsman and category: "T1" in "jail" becomes "T1.jail". A second entry in
    // the same category would therefore carry the id of the first.
    request.id = ID + "." + category;
    request.poster = ID;
    request.category = category;
    // Ranking bodies arrive here packed already and are packed a second time; chat posts arrive as
    // plain JSON and are packed once.
    request.body = S::DoZip(body);
    request.score = score;
    return request;
}

QList<ServerRequest> Townsman::Entries() const
{
    const DeployVariables &deploy = DeployManager::Values;
    const auto chara = Adventurer();
    const auto row = chara->GetRankingData("");
    row->Slayer = Masters::GetByID(SlayerID)->DispName();
    // Both texts are taken before the versus part below changes the row, so the ordinary rankings
    // keep the run's own floor, score and slayer.
    const QString packedRow = S::DoZip(row->StoredJson()), record = S::DoZip(chara->GetCloneForRanknigData());
    const qint64 longAgo = 1;  // in the lists that go by time every player stands before the townsfolk

    QList<ServerRequest> entries{Entry(deploy.ScoreKey + ".Recent", packedRow, longAgo),
        Entry(chara->RoamerScoreCategoryKey(), record, longAgo)};
    for (const QString &key : RankingsOf(*chara)) entries.append(Entry(key, packedRow, Score));
    if (ClearPoints > 0) {
        StoredRankingUserData player;
        player.byname = Name;
        player.avatar = JobID;
        entries.append(Entry(deploy.ClearRateScoreKey, S::DoZip(S::ToJson(player)), ClearPoints));
    }
    if (VersusScore > 0) {
        const ExMasterData *ledge = Masters::GetOneByCond("dungeon", &ExMasterData::ForVersus);
        row->DungeonOrder = int(ledge->Order());
        row->Score = double(VersusScore);
        // Whole-number division: floor 30 becomes 7, and a floor below 4 becomes 0.
        row->Floor = Floor / 4;
        row->Slayer = "";
        // Versus takes two entries: the full record, listed by time, and under ".Result" the
        // changed row, listed by its versus score.
        entries.append(Entry(deploy.VersusScoreKey, record, longAgo));
        entries.append(Entry(deploy.VersusScoreKey + ".Result", S::DoZip(row->StoredJson()), VersusScore));
    }
    return entries;
}

// Scores are times in a chat: these are older than any player's.
ServerRequest Townsman::Post(const QString &channel, const QString &name, const QString &words) const
{
    const RelayChatStoredData post(ID, name, Masters::GetByID(JobID)->DispImage(), words);
    return Entry(ChatChannel::CategoryOf(channel), post.ToJson(), 1);
}

QList<ServerRequest> Townsman::Whispers() const
{
    // An empty Whisper silences the townsman in both chats, even where WhisperJa has text.
    if (Whisper.isEmpty()) return {};
    return {Post("English", ChatName, Whisper), Post("Japanese", ChatNameJa, WhisperJa)};
}

QList<ServerRequest> Townsman::Membership(bool founds) const
{
    ServerRequest request;
    // The founder's request has to come before those of the members who join; MoveIn sees to it by
    // passing true for the first one only.
    request.action = founds ? "group.create" : "group.join";
    request.id = SyndicateCode;
    request.poster = ID;
    request.dispname = L::S("NM-Townsfolk-Syndicate");
    request.byname = Name;
    request.image = Masters::GetByID(JobID)->DispImage();
    // The membership stands before the post, so the townsman belongs to the group by the time it
    // speaks in the group's channel.
    return {request, Post(SyndicateCode, Name, SyndicatePost)};
}
