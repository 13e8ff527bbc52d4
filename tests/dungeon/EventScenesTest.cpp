#include "EventSceneActionData.h"
#include "L.h"
#include "LangManager.h"
#include "MasterQuery.h"
#include "adventurer/RealRun.h"

// What the designers' actions do to an adventurer, its rooms and the profile.
class EventScenes : public RealRun {
protected:
    void SetUp() override
    {
        RealRun::SetUp();
        LangManager().InitLang();
        Run::CurrentChara = NewAdventurer();
        Hero().SetMaxHP(200), Hero().SetHP(100);
    }
    static StoredCharaData &Chara() { return *Run::CurrentChara; }
    static StoredBattlerData &Hero() { return *Chara().CharaBattler; }
    static void Do(const QString &list)
    {
        for (const auto &action : EventSceneActionData::ReadList(list)) RunEventSceneAction(action);
    }
    static QString Result() { return Chara().LastMessage; }
    static QStringList Queue()
    {
        QStringList types;
        for (const auto &event : Chara().CurrentRoom->NewRoomEvents) types.append(event->RoomType);
        return types;
    }
};

TEST_F(EventScenes, ActionsAreReadAsDesignersWriteThem)
{
    const auto actions =
        EventSceneActionData::ReadList(R"([{"Type":"Trap","Value":"2.5","MID":"Poison"},{"Value":3,"Turn":"abc"}])");
    ASSERT_EQ(actions.size(), 2);
    EXPECT_EQ(actions[0].Value(), 2.5);
    EXPECT_EQ(actions[0].ThisParam()->ParamKey(), "Poison");
    EXPECT_EQ(actions[1].Value(), 3);
    EXPECT_EQ(actions[1].Turn(), 0);
    EXPECT_EQ(actions[1].Type(), "");
    EXPECT_THROW(EventSceneActionData::ReadList("{}"), std::runtime_error);
    EXPECT_THROW(EventSceneActionData::ReadList("["), std::runtime_error);
}

TEST_F(EventScenes, BodyAndStates)
{
    Do(R"([{"Type":"HealHP","Value":"10"}])");
    EXPECT_EQ(Hero().HP(), 120);
    EXPECT_EQ(Result(), "<color=#0F0>HP +20</color>");
    for (const int share : {100, 60}) {  // more than is left, and exactly that
        Hero().SetHP(120);
        Do(QString(R"([{"Type":"Damage","Value":"%1"}])").arg(share));
        EXPECT_EQ(Hero().HP(), 1) << share;
    }
    Do(R"([{"Type":"GainParam","MID":"Heal","Value":"5","Turn":"4"},{"Type":"GainParam","MID":"Critical","Value":"7"}])");
    EXPECT_EQ(Hero().PVal("Heal"), 5);
    EXPECT_GE(Hero().FoodVal("Critical"), 7);
    Do(R"([{"Type":"RemoveParam","MID":"Critical"},{"Type":"CureAll"}])");
    EXPECT_EQ(Hero().FoodVal("Critical"), 0);
    EXPECT_TRUE(Hero().TempParamList.isEmpty());
    EXPECT_EQ(Result(), L::CL(L::S("WORD_SKILL_LEVEL_ADD_ACTION_CureAll"), "0FF"));
}

// Told is what changed, not what was meant to.
TEST_F(EventScenes, TheResultIsWhatReallyHappened)
{
    const auto told = [](const QString &list) {
        Do(list);
        return QString(Result()).remove(QRegularExpression("<[^>]*>")).simplified();
    };
    Hero().SetHP(195);
    EXPECT_EQ(told(R"([{"Type":"HealHP","Value":"10"}])"), "HP +5");
    EXPECT_EQ(told(R"([{"Type":"HealHP","Value":"10"}])"), "HP +0");
    Hero().SetShield(15);
    EXPECT_EQ(told(R"([{"Type":"Damage","Value":"5"}])"), "Shield -10");
    EXPECT_EQ(told(R"([{"Type":"Damage","Value":"5"}])"), "HP -5, Shield -5");
    Give(Run::CurrentChara, "Invincible", 1);
    EXPECT_EQ(told(R"([{"Type":"Damage","Value":"5"}])"), "HP -0");
    EXPECT_EQ(told(R"([{"Type":"Poison","Value":"5"}])"), "+Poison Resisted!!");
    EXPECT_EQ(told(R"([{"Type":"Trap","MID":"Blind","Value":"5","Turn":"5"}])"), "+Blindness Resisted!!");

    Give(Run::CurrentChara, "EFJ00054", 1);  // Vow of Poverty
    const double before = UserData::CurrentSoulstone();
    EXPECT_EQ(told(R"([{"Type":"Soulstone","Value":"20"}])"), "+0 Soulstones");
    EXPECT_EQ(UserData::CurrentSoulstone(), before);
}

// Each harm is named in the text, but spares who foresees it.
TEST_F(EventScenes, ForesightSparesTheAdventurer)
{
    Give(Run::CurrentChara, "AvoidTrap", 1);
    const double hp = Hero().HP();
    for (const char *harm : {R"({"Type":"Damage","Value":"50"})", R"({"Type":"Poison","Value":"5"})",
             R"({"Type":"Acid"})", R"({"Type":"SlowCD","Value":"3"})",
             R"({"Type":"Trap","MID":"Blind","Value":"5","Turn":"5"})", R"({"Type":"AddEnemy"})"}) {
        Do(QString("[%1]").arg(harm));
        EXPECT_TRUE(Result().contains(L::S("MasterName-EF000042") + "!!")) << harm << Result().toStdString();
    }
    EXPECT_EQ(Hero().HP(), hp);
    EXPECT_TRUE(Hero().TempParamList.isEmpty());
}

TEST_F(EventScenes, RoomsAndTheirEvents)
{
    Chara().CurrentRoom->ClearEvents();
    Chara().CurrentRoom->AddEvent("eq-shop", 0);
    Do(R"([{"Type":"AddCorpse","Value":"1.5"},{"Type":"Forge"},{"Type":"AddEvent","MID":"ES000001"},{"Type":"RandomLegendary"}])");
    EXPECT_EQ(Queue(), QStringList({"m-event", "Forge", "eq-shop", "coapse", "coapse", "corpse-lg"}));
    EXPECT_EQ(Chara().CurrentRoom->Recent()->Body, "ES000001");

    for (const auto &room : Chara().ProgressRooms) room->ClearEvents();
    Chara().ProgressRooms[0]->AddEvent("risky", 0), Chara().ProgressRooms[1]->AddEvent("coapse", 0);
    Do(R"([{"Type":"AddEnemy"}])");
    EXPECT_EQ(Chara().ProgressRooms[0]->NewRoomEvents.size(), 1);
    EXPECT_EQ(Chara().ProgressRooms[1]->Recent()->RoomType, "battle");
    Do(R"([{"Type":"RemoveEnemy"}])");
    EXPECT_TRUE(Chara().ProgressRooms[0]->NewRoomEvents.isEmpty());
    EXPECT_EQ(Chara().ProgressRooms[1]->Recent()->RoomType, "coapse");

    const QString enemy = Masters::GetAll("enemy").first()->ID;
    Do(QString(R"([{"Type":"AddBattle","MID":"%1","Value":"100"}])").arg(enemy));
    EXPECT_EQ(Chara().CurrentEnemyBattler->EnemyID, enemy);
    EXPECT_EQ(Queue().first(), "m-battle");
    EXPECT_THROW(Do(R"([{"Type":"AddBattle","MID":"nobody"}])"), std::runtime_error);
}

TEST_F(EventScenes, CurrenciesKeysAndParts)
{
    auto &save = *owner.Data2;
    Do(R"([{"Type":"FoD","Value":"12"},{"Type":"PayFoD","Value":"2"}])");
    EXPECT_EQ(UserData::FoD().Current(), 10);
    EXPECT_EQ(Result(), L::CL("-2" + L::S("WORD_FOD"), "F00"));
    Do(R"([{"Type":"FreeVal","MID":"A","Value":"5"},{"Type":"FreeVal","MID":"A","Value":"-9"},{"Type":"CFreeVal","MID":"B","Value":"3"},
           {"Type":"StrKey","MID":"K","Value":"1"},{"Type":"CStrKey","MID":"K","Value":"1"},{"Type":"CStrKey","MID":"K"}])");
    EXPECT_EQ(UserData::FreeVal("A"), 0);
    EXPECT_EQ(Chara().FreeVals.Amount("B"), 3);
    EXPECT_TRUE(UserData::HasStrKey("K") && !Chara().FreeKeys.Has("K"));

    const auto parts = save.PossLabParts.size();
    Do(R"([{"Type":"RandLabParts"}])");
    EXPECT_EQ(save.PossLabParts.size(), parts + 1);
    Do(R"([{"Type":"Salvage"},{"Type":"Salvage"}])");
    EXPECT_EQ(save.PossLabParts.size(), parts);
    EXPECT_GT(UserData::FoD().Current(), 10);
}

TEST_F(EventScenes, NobodyIsAskedToPayForWhatTheyMayNotKeep)
{
    Chara().CurrentFloor = 20;
    UserData::GainSoulstone(100);
    const auto comes = [](const char *picture) {
        const MasterRows scenes = MasterQuery::GetRandomEventScene();
        return std::any_of(scenes.begin(), scenes.end(),
            [&](const ExMasterData *scene) { return scene->DispImage() == picture && !scene->NoText().isEmpty(); });
    };
    const std::pair<QString, const char *> cases[] = {{"Jail", "scene_chainedcoffin"},
        {"Infinitechance", "scene_chainedcoffin"}, {"EFJ00054", "scene_cards"}, {"EFJ00054", "scene_slot"}};
    for (const auto &[trait, picture] : cases) {
        Hero().FoodParamList.clear();
        Hero().SetCurrentParamList();
        EXPECT_TRUE(comes(picture)) << picture;
        Give(Run::CurrentChara, trait, 1);
        EXPECT_FALSE(comes(picture)) << picture << " for " << trait.toStdString();
    }
}
