/*
 * Builds the strip and the video from templates in the scenes' root layer. Showing and hiding only
 * change the set of owners; Refresh then makes the strip match it.
 */
#include "HouseAds.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "Template.h"

static QQuickItem *Make(const QString &file)
{
    QQuickItem *parent = Scenes::I().RootLayer();
    return parent ? Template::Create(Template::ByName(file), parent) : nullptr;
}

void HouseAds::ShowBanner(const QString &owner)
{
    owners.insert(owner);
    Refresh();
}

void HouseAds::HideBanner(const QString &owner)
{
    owners.remove(owner);
    Refresh();
}

void HouseAds::Refresh()
{
    // Nothing to do when the strip already fits: no owners and no strip, or owners and a strip.
    if (owners.isEmpty() == !banner) return;
    if (banner) SceneObject::Destroy(banner);
    else banner = Make("HouseBanner");
    Scenes::I().SetFoot(banner ? banner->height() : 0);
}

void HouseAds::PlayVideo(const std::function<void(bool)> &OnEnd)
{
    QQuickItem *scene = Make("HouseVideoPage");
    // Without a root layer the caller hears at once that the video wasn't watched.
    if (!scene) return OnEnd(false);
    SceneObject::Get<HouseVideo>(scene)->OnEnd = OnEnd;
}

void HouseAds::Reset()
{
    owners.clear();
    Refresh();
}

void HouseVideo::End(bool toTheEnd)
{
    // OnEnd is emptied before it is called, so a second End tells nobody.
    if (const auto answer = std::exchange(OnEnd, {})) answer(toTheEnd);
    SceneObject::Destroy(Object());
}
