/*
 * Checks how pictures get their icons and textures, and how the asset bundles behind them are
 * prepared and cleared. Requests go through the static calls of TextureManager, which set the name
 * and colour of a Picture and answer through a callback. Textures need the bundles to be prepared
 * first. Both managers keep state between tests, so the fixture resets them each time.
 */
#include "TestMain.h"
#include "AssetBundleManager.h"
#include "ErrorService.h"
#include "Machine.h"
#include "N.h"
#include "Random.h"
#include "ServiceHandlingManager.h"
#include "TextureManager.h"
#include <QTemporaryDir>

class PicturesTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Make("Item { AssetBundleManager { } TextureManager { } Picture { objectName: 'picture'; width: 48; height: 48 "
             "} }");
        picture = qobject_cast<Picture *>(Stage::I().Find("picture"));
        // What an earlier test prepared or loaded would otherwise let a picture appear without any
        // loading.
        AssetBundleManager::Reset();
        TextureManager::UnloadAllResources();
    }
    void Prepare() { AssetBundleManager::Instance()->Init2({}); }
    // The answer is noted as the name with a plus for true and a minus for false, so one list
    // shows both order and result.
    TextureManager::BoolAction Note(const QString &name)
    {
        return [=, this](bool result) { answers << name + (result ? "+" : "-"); };
    }
    Picture *picture = nullptr;
    QStringList answers;
};

TEST_F(PicturesTest, NothingShowsBeforeTheContentIsPrepared)
{
    TextureManager::SetSpriteImage(picture, "ui_star", Qt::white, Note("icon"));
    TextureManager::SetImage(picture, "job_robber", Qt::white, Note("texture"));
    // Even a refusal does not come within the call but with the next frame.
    EXPECT_EQ(answers, QStringList());
    Stage::I().Step();
    EXPECT_EQ(answers, QStringList({"icon-", "texture-"}));
    EXPECT_TRUE(picture->IsBlank());
}

TEST_F(PicturesTest, TheNewestRequestWinsWhicheverComesFirst)
{
    Prepare();
    TextureManager::LoadTexture("job_robber", [](bool, const QImage &) {});
    // The condition never holds, so the full 0.1 s passes and the texture is loaded before the
    // race begins.
    Stage::I().StepUntil([] { return false; }, 0.1);
    // This texture is not loaded yet and arrives last. Its request still answers with true, but
    // the picture has been asked for another one since and must keep that.
    TextureManager::SetImage(picture, "job_saint", Qt::white, Note("late"));
    TextureManager::SetImage(picture, "job_robber", Qt::red, Note("known"));
    EXPECT_EQ(picture->Name(), "job_robber");
    Stage::I().StepUntil([&] { return answers.size() == 2; }, 5);
    EXPECT_EQ(answers, QStringList({"known+", "late+"}));
    EXPECT_EQ(picture->Name(), "job_robber");
    EXPECT_EQ(picture->Color(), QColor(Qt::red));
}

TEST_F(PicturesTest, ShowingAPictureLeavesTheDiceAlone)
{
    Prepare();
    Random::Script({7});
    TextureManager::SetImage(picture, "job_robber");
    // Had the loading drawn a number, the single scripted 7 would be used up.
    EXPECT_EQ(N::Dice(), 7);
}

TEST_F(PicturesTest, ABindingThatWasGivenNoIconYetAsksForNone)
{
    Prepare();
    QStringList asked;
    // The icon loader is replaced by one that records the names it is asked for and returns an
    // empty image.
    TextureManager::PrepareIconSprite([&](const QString &name) {
        asked << name;
        return QImage();
    });
    Make("Item { Picture { AttachVisualImage { } } Picture { AttachVisualImage { body: 'ui_star' } } }");
    Stage::I().Step();
    EXPECT_EQ(asked, QStringList{"ui_star"});
    // The loader is shared by the whole program, so the usual one has to be put back for later
    // tests.
    TextureManager::PrepareIconSprite(Picture::LoadIcon);
}

TEST_F(PicturesTest, WhatIsMissingLeavesTheWidgetBlank)
{
    Prepare();
    TextureManager::SetSpriteImage(picture, "icon.IconAtlas.ui_star", Qt::white, Note("icon"));
    // The longer name above stands for the same icon. Asking for it again answers false, since
    // nothing is loaded, but the new colour is applied.
    TextureManager::SetSpriteImage(picture, "ui_star", Qt::red, Note("same"));
    EXPECT_EQ(picture->Color(), QColor(Qt::red));
    TextureManager::SetSpriteImage(picture, "nothing", Qt::white, Note("no icon"));
    EXPECT_EQ(picture->Color().alpha(), 0);
    TextureManager::SetImage(picture, "texture.nothing", Qt::white, Note("no texture"));
    Stage::I().Step(5);
    // The missing texture has given no answer in these frames. It shows in the transparent colour
    // and in the error records checked below.
    EXPECT_EQ(answers, QStringList({"icon+", "same-", "no icon-"}));
    EXPECT_EQ(picture->Color().alpha(), 0);
    EXPECT_TRUE(AssetBundleManager::HandledException.Has("nothing"));
    EXPECT_TRUE(ServiceHandlingManager<ErrorService>::S()->GetJsonHistory().contains("GetAsset.nothing"));
}

TEST_F(PicturesTest, LabelsArePreparedAndUnknownOnesReported)
{
    for (const char *key : {"Prepare", "First", "nowhere"}) AssetBundleManager::Prepare(key, Note(key));
    Stage::I().Step();
    EXPECT_EQ(answers, QStringList({"Prepare+", "First+", "nowhere-"}));
    // One unknown label does not keep the others from counting as prepared.
    EXPECT_TRUE(AssetBundleManager::Instance()->BundlesPrepared);
}

TEST_F(PicturesTest, AClearingThatFailedIsTriedAgain)
{
    const QDir content = Machine::I().Content;
    QTemporaryDir broken;
    // The same file name in two folders is what makes the clearing fail.
    for (const char *folder : {"a", "b"}) {
        QDir(broken.path()).mkdir(folder);
        QFile file(broken.filePath(QString(folder) + "/twice.txt"));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
    }
    // The content is shared, so it is replaced only after the assertions that could leave the test
    // early.
    Machine::I().Content = QDir(broken.path());
    AssetBundleManager::ClearCache({}, [&] { answers << "failed"; });
    // The need stays noted after a failure, and only a clearing that succeeds removes it.
    EXPECT_TRUE(AssetBundleManager::NeedClearCache());
    Machine::I().Content = content;
    AssetBundleManager::ClearCache([&] { answers << "cleared"; }, {});
    EXPECT_FALSE(AssetBundleManager::NeedClearCache());
    EXPECT_EQ(answers, QStringList({"failed", "cleared"}));
}

TEST_F(PicturesTest, ABindingWithoutAKeyLoadsNothing)
{
    Prepare();
    Settle();
    // Read right after the item is made, without a frame: a binding with a key has raised the
    // number by then.
    const auto loads = [](const char *qml) { return qobject_cast<Picture *>(Make(qml))->LoadNumber != 0; };
    EXPECT_TRUE(loads("Picture { AttachVisualRawImage { body: 'place_well' } }"));
    EXPECT_FALSE(loads("Picture { AttachVisualRawImage { } }"));
}
