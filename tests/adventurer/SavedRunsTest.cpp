#include "RealRun.h"

// The game may end after any move: a run that was saved and loaded goes on as the one that was not.
class SavedRuns : public RealRun {
protected:
    static StoredCharaData &Chara() { return *Run::CurrentChara; }

    // Into a room, past whoever waits there, with a new floor now and then.
    static void Move(quint32 seed)
    {
        Random::Seed(seed);
        Chara().GoProgressRoom(Chara().ProgressRooms[seed % 2]->Closed ? 1 - seed % 2 : seed % 2);
        Chara().CurrentEnemyBattler.reset();
        Chara().CharaBattler->Equips[seed % 3] = Chara().CreateRandomNewEquip(seed % 3, 3, 1);
        Chara().CharaBattler->SetEquipParamList();
        if (seed % 9 != 0) return;
        Chara().GainCurrentFloor(1);
        Chara().CheckNextThemedFloor();
        Chara().SetNewFloor();
        Chara().ResetFloorRoomsData();
    }
};

TEST_F(SavedRuns, GoOnAsIfNothingHadHappened)
{
    int move = 0;
    for (const ExMasterData *job : Masters::GetAll("job")) {
        Run::CurrentChara = NewAdventurer(job->ID);
        for (int i = 0; i < 40; ++i) {
            const QByteArray saved = Json::Write(Chara()), profile = Json::Write(*owner.Data2);
            Move(++move);
            const QByteArray played = Json::Write(Chara()), after = Json::Write(*owner.Data2);

            Run::CurrentChara = Json::Read<Adventurer>(saved);
            owner.Data2 = Json::Read<std::shared_ptr<StoredUserData2>>(profile);
            Chara().Repair();
            ASSERT_EQ(Json::Write(Chara()), saved) << "nothing to repair";
            Move(move);
            ASSERT_EQ(Json::Write(Chara()), played) << job->ID.toStdString() << ", move " << i;
            ASSERT_EQ(Json::Write(*owner.Data2), after) << job->ID.toStdString() << ", move " << i;
        }
    }
}
