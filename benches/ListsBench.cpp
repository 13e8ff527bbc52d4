#include "BareWindow.h"
#include "Bench.h"
#include "ContentStore.h"
#include "LongestFrame.h"
#include "Scenes.h"
#include "ScrollView.h"
#include "Stage.h"
#include <QUrl>

namespace {

void OpenGallery()
{
    Stage::I().Open({.Headless = true});
    Scenes::I().Load("gallery");
    Stage::I().Step(60);
    Stage::I().Draw();
}

// From a tap on a button of the gallery on.
double LongestFrameAfter(const char *button, int frames)
{
    OpenGallery();
    const double longest = LongestFrame(frames, [=](int frame) {
        if (frame == 0) QMetaObject::invokeMethod(Stage::I().Find(button), "clicked");
    });
    Stage::I().Close();
    return longest;
}

int Items(const QQuickItem *item)
{
    int count = 1;
    for (const QQuickItem *child : item->childItems())
        if (child->isVisible()) count += Items(child);
    return count;
}

// As many items as the gallery shows: buttons with their texts in a list, before the same place.
QByteArray BareList(int items)
{
    const auto file = [](const char *key) {
        return QUrl::fromLocalFile(ContentStore::Path(key, ContentStore::Picture)).toEncoded();
    };
    return "Item { width: 450; height: 800;"
           " Image { anchors.fill: parent; source: '"
         + file("place_well")
         + "'; fillMode: Image.PreserveAspectCrop; opacity: 0.5 }"
           " Flickable { anchors.fill: parent; contentHeight: column.height; Column { id: column; spacing: 8; Repeater "
           "{ model: "
         + QByteArray::number(items / 2) + "; BorderImage { width: 140; height: 48; source: '" + file("frame_button")
         + "';"
           " border { left: 20; right: 20; top: 20; bottom: 20 } Text { anchors.centerIn: parent; text: 'Johann ' + "
           "index; color: 'white' } } } } } }";
}

double Resting()
{
    OpenGallery();
    BareWindow bare(BareList(Items(Stage::I().Canvas())));
    bare.Draw();
    const double ratio = Bench::Ratio([] { DrawFrames(20); },
        [&] {
            for (int i = 0; i < 20; ++i) bare.Draw();
        });
    Stage::I().Close();
    return ratio;
}

double Scrolling()
{
    OpenGallery();
    auto *list = qobject_cast<ScrollView *>(Stage::I().Find("sections"));
    BareWindow bare(BareList(Items(Stage::I().Canvas())));
    const auto scroll = [](QQuickFlickable *view, const std::function<void()> &draw) {
        for (int i = 0; i < 20; ++i) {
            view->setContentY(i * 12);
            draw();
        }
    };
    const double ratio = Bench::Ratio([&] { scroll(list, [] { DrawFrames(1); }); },
        [&] { scroll(bare.item->findChild<QQuickFlickable *>(), [&] { bare.Draw(); }); });
    Stage::I().Close();
    return ratio;
}

}  // namespace

BENCH_ROW("lists: longest frame while 1,000 records are opened in the list dialog, to a frame", 2,
    [] { return LongestFrameAfter("LongList", 10); })
BENCH_ROW("lists: longest frame while a panel fills with 1,000 rows and shows them, to a frame", 2,
    [] { return LongestFrameAfter("Fill1000", 110); })
BENCH_ROW("screens: a frame of the resting gallery, to as many bare items", 1.5, Resting)
BENCH_ROW("screens: a frame while the gallery scrolls, to as many bare items", 2, Scrolling)
