#include "ExDD2.h"
#include "GameDatabase.h"
#include "RoomVisit.h"
#include "RowExDD2.h"
#include "StoredContractData.h"
#include "StoredJailData.h"
#include "StoredLabPartsData.h"

using namespace RoomVisit;
using testing::HasSubstr;

namespace {

using Hands = StageTest;

void TapInRow(int row, const char *name)
{
    const auto record = ExDD2::Instance()->CurrentList.value(row);
    ASSERT_TRUE(record && record->ThisRow) << row;
    Hands::Tap(record->ThisRow->Object()->findChild<QQuickItem *>(name));
}

void AskAboutCorpse(const char *list, const char *button)
{
    Hands::Tap(list);
    Choose(0);
    Hands::Tap(button);
}

// A dealing in a room, what it leaves with the service and in the missions, and the code of its failure.
struct Dealing {
    const char *Name, *Room;
    void (*Ask)();  // up to the question
    const char *Category, *Logged;
    const char *Trigger;
    const char *Code;  // for those that report to the header on their way, where a test can break them
};

// clang-format off
const Dealing dealings[] = {
    {"IntoJail", "jail", [] { AskAboutCorpse("holdingCell", "intoJail"); },
     "IntoJail", R"("Target":"held")", "IntoJail", "TWN-JIL-011"},
    {"Combine", "jail", [] { AskAboutCorpse("corpses", "combine"); Choose(0); },
     "JailCombine", R"("Target":"held","To":"jailed")", nullptr, nullptr},
    {"Abandon", "jail", [] { AskAboutCorpse("corpses", "corpse/salvage"); },
     "AbandonJail", "ID=jailed", nullptr, nullptr},
    {"Merge", "contracts", [] {
         Hands::Tap("owned"); TapInRow(0, "select");
         Hands::Tap("material/button"); TapInRow(1, "select");
         Hands::Tap("base/button"); },
     "LostFood", "IDs=a:", "MergeContract", "TWN-CNT-011"},
    {"SalvageContract", "contracts", [] { Hands::Tap("contractsPanel/salvage"); TapInRow(1, "check"); Hands::Tap("balk"); },
     "LostFood", "IDs=b:", "SalvageContract", nullptr},
    {"SalvageParts", "lab", [] { Hands::Tap("storage"); TapInRow(0, "check"); Hands::Tap("balk"); },
     "LostParts", "Parts=STR:", "SalvageParts", "TWN-LAB-011"},
    {"Fit", "lab", [] { Hands::Tap("labPanel/fit"); TapInRow(0, "select"); },
     nullptr, nullptr, "AttachParts", "TWN-LAB-012"},
    {"Develop", "lab", [] { Hands::Tap("develop"); Hands::Tap("grade/go"); },
     nullptr, nullptr, "DevNewParts", nullptr},
};
// clang-format on

QList<Dealing> ThoseWith(auto wanted)
{
    QList<Dealing> found;
    std::ranges::copy_if(dealings, std::back_inserter(found), wanted);
    return found;
}

void PrintTo(const Dealing &dealing, std::ostream *out) { *out << dealing.Name; }

class Rooms : public ArrivedTown, public testing::WithParamInterface<Dealing> {
protected:
    void SetUp() override
    {
        ArrivedTown::SetUp();
        BeginProfile();
        UserData::SetFreeValue("Lab2Tutorial", 1);
        Arrive();
        UserData::GainFoD(1000);
        UserData::GainSoulstone(1000);
        UserData::GainDarkStudy(100);
        Save().Jails = {Corpse("jailed")};
        Save().TempJails = {Corpse("held")};
        Save().CorpseMarket = {Corpse("offered")};
        Save().Contracts = {Contract("a"), Contract("b")};
        const auto *part = Masters::GetOneByCond("lab", [](const auto *row) { return row->ParamKey() == "STR"; });
        Save().PossLabParts = {StoredLabPartsData::Made(*part->StateFromThis())};
        Visit(GetParam().Room);
        GetParam().Ask();
        ASSERT_FALSE(Question().isEmpty());
    }
    static UserData::Corpse Corpse(const char *key)
    {
        const auto corpse = StoredJailData::CreateNew(Masters::GetByID("JB000101"), 0);
        corpse->OpenKey = key;
        corpse->Injury = 10;
        return corpse;
    }
    static UserData::Contract Contract(const char *key)
    {
        const auto contract = StoredContractData::MakeByFoodMaster(Masters::GetByID("FD000014"));
        contract->OpenKey = contract->ByName = key;
        return contract;
    }
    std::string Logged(const QString &category) const
    {
        QString text;
        GameDatabase server(folder.filePath("server.db"));
        for (const auto &row : server.Rows("SELECT body FROM records WHERE category = ?", {category}))
            text += row[0].toString();
        return text.toStdString();
    }
};

using Bookkeeping = Rooms;
using BrokenDealing = Rooms;

TEST_P(Bookkeeping, IsLoggedAndCounted)
{
    const Dealing &dealing = GetParam();
    const ExMasterData *mission = Masters::GetOneByCond(
        "mission", [&](const ExMasterData *row) { return dealing.Trigger && row->TriggerKey() == dealing.Trigger; });
    ASSERT_EQ(!mission, !dealing.Trigger);
    for (const ExMasterData *other : Masters::GetAll("mission"))  // among them those that come before it
        if (other != mission) Save().Missions.Finished.append(other->ID);
    if (mission) Save().Missions.Values[mission->ID] = -1;  // one step doesn't finish it
    Answer(true);
    if (mission) EXPECT_EQ(Save().Missions.Values[mission->ID], 0);
    if (dealing.Category) EXPECT_THAT(Logged(dealing.Category), HasSubstr(dealing.Logged));
}

TEST_P(BrokenDealing, ShowsItsCodeAndClosesTheGame)
{
    static bool breaks = false;
    [[maybe_unused]] static const bool listens = (UserData::OnHeaderChange.AddListener([] {
        if (std::exchange(breaks, false)) throw std::runtime_error("halfway");
    }),
        true);
    const auto closed = std::make_shared<bool>(false);
    Machine::I().Quit = [closed](int) { *closed = true; };
    breaks = true;
    Answer(true);
    ASSERT_FALSE(std::exchange(breaks, false));
    EXPECT_THAT(Question().toStdString(), HasSubstr(GetParam().Code));
    Answer(false);
    EXPECT_TRUE(Stage::I().StepUntil([&] { return *closed; }));
}

INSTANTIATE_TEST_SUITE_P(, Bookkeeping,
    testing::ValuesIn(ThoseWith([](const Dealing &each) { return each.Category || each.Trigger; })),
    testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(, BrokenDealing, testing::ValuesIn(ThoseWith([](const Dealing &each) { return each.Code; })),
    testing::PrintToStringParamName());

}
