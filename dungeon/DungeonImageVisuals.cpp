#include "DungeonImageVisuals.h"
#include "L.h"
#include "Label.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "PossItems.h"
#include "Run.h"
#include "S.h"
#include "SceneObject.h"
#include "StoredCharaData.h"
#include "TextureManager.h"
#include "UserData.h"

static const StoredCharaData *CurrentRun() { return Run::InTown ? nullptr : Run::CurrentChara.get(); }

// A run keeps the rules that it set out with, also when the week has changed.
static PossItems RulesOf(const ExMasterData &dungeon)
{
    const StoredCharaData *run = CurrentRun();
    return run ? dungeon.AllDungeonValue(run->SeedForDungeon) : dungeon.AllDungeonValue();
}

static QString Specials(const ExMasterData &dungeon)
{
    QStringList specials;
    for (const auto &[key, amount] : RulesOf(dungeon))
        if (const QString text = L::S("Desc-" + key); !text.isEmpty() && !specials.contains(text))
            specials.append(text);
    const QString line = specials.join(L::S("LB-Comma"));
    return line.isEmpty() ? "" : L::CL(line.left(1).toUpper() + line.mid(1), "9FF");
}

void DungeonImageVisuals::SetVisual(const ExMasterData *dungeon, const ExMasterData *job)
{
    if (!CanDo || !dungeon) return;
    LblName->SetText(dungeon->DispName());
    LblBody->SetText(L::S("MasterDetail-" + dungeon->ID)
                     + S::F("\n{1} {0:N0}\n", dungeon->ScoreMax(), L::S("WORD_MAX_SCORE")) + Specials(*dungeon));
    ImgBody->SetBlank();
    TextureManager::SetImage(ImgBody, dungeon->ArmorIcon());
    if (const StoredCharaData *run = CurrentRun())
        TextureManager::SetImage(ImgAdventurer, run->CharaBattler->DispImage);
    LblTips->SetText(L::S(MasterQuery::GetRandomPick(Masters::Values.TipsLangKeys)));
    SceneObject::SetActive(Object(), true);
    SetJob(*dungeon, job);
    CanDo = false;
}

void DungeonImageVisuals::SetJob(const ExMasterData &dungeon, const ExMasterData *job)
{
    ImgJob->SetBlank();
    if (job) TextureManager::SetImage(ImgJob, job->DispImage());
    LblJobName->SetText(job ? job->DispName() : "");
    const auto mark = [&](Picture *icon, Label *caption, const char *goal) {
        QColor color = Qt::transparent;
        if (job)
            color = UserData::GetAnalyticsJobCleared(job->ID, dungeon.ID + goal) ? Qt::white
                                                                                 : QColor::fromRgbF(0.1f, 0.1f, 0.1f);
        icon->SetColor(color);
        caption->SetColor(color);
    };
    mark(ImgIcon25F, LblIcon25F, "-Last");
    mark(ImgIcon100F, LblIcon100F, "-100F");
}

void DungeonImageVisuals::CloseWindow()
{
    SceneObject::SetActive(Object(), false);
    CanDo = true;
}
