/*
 * Fills three lists with sample posts, a ranking key and a few master rows, and passes a notice on
 * to the header or a click to the screen of a new adventurer. The methods don't depend on each
 * other and can be called in whatever order.
 */
#include "Attic.h"
#include "CharaCreationManager.h"
#include "DeployManager.h"
#include "ExMasterData.h"
#include "GridAnyDictRow.h"
#include "Masters.h"
#include "NewHeaderScreen.h"
#include "ToastManager.h"

void Attic::ListWhispers()
{
    // The second post leaves out byname and image, so the list also has to show a post without
    // those fields.
    static const char *const stored[] = {
        R"({"byname":"Maren","image":"JB000002","body":"The well is colder tonight."})",
        R"({"body":"A post without a name or a picture."})",
    };
    QList<ChatData> posts;
    for (const char *json : stored) posts.append(ChatData::FromJson(json));
    // Written to JSON and read back, so that a new post takes the same way through FromJson as the
    // stored ones.
    posts.append(ChatData::FromJson(ChatData::NewInstance("", "Odo", "JB000003", "Written just now.").ToJson()));
    Whispers->SetWhisperList(posts);
}

void Attic::ListWins() { Wins->SetListForRanking(DeployManager::Values.VersusScoreKey + ".Result", true); }

void Attic::ListPortraits()
{
    RowList<DictRowData> rows;
    for (const char *table : {"enemy", "job"}) {
        // Takes at most three masters of each table, so there are six rows at the most, enemies
        // before jobs.
        for (const ExMasterData *master : Masters::GetAll(table).mid(0, 3)) {
            const auto row = std::make_shared<DictRowData>();
            row->ThisMaster = master;
            row->TitleName = row->DescBody = master->DispName();
            row->TexturePath = master->DispImage();
            row->Opened = row->ViewImage = true;
            rows.append(row);
        }
    }
    Portraits->SetData(rows);
}

void Attic::OpenContractGrid()
{
    if (auto *creation = SceneObject::FindActive<CharaCreationManager>()) creation->OnClickOpenFoodSelect();
    else ToastManager::AddBody("Open the screen of a new adventurer first.");
}

void Attic::Receive(Notice notice)
{
    NewHeaderScreen *header = NewHeaderScreen::Instance();
    switch (notice) {
    case Version: return header->DoNoticeVersion();
    case Hotfix: return header->DoNoticeHotfix();
    case Webpage: return header->DoNoticeWebpage();
    case Whisper: return header->DoNoticeWhisper();
    case Ranking: return header->DoNoticeRanking("Maren", 12345);
    }
}
