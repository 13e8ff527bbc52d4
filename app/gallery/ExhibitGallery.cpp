/*
 * Gives the page's buttons their single actions: changing the scene, taking or creating a prefab,
 * showing a label in another language and naming the behaviour touched last.
 */
#include "ExhibitGallery.h"
#include "AsyncManager.h"
#include "GameLanguage.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "Template.h"
#include "TouchableBehavior.h"

void ExhibitGallery::Go(const QString &scene) { Scenes::I().Load(scene); }
void ExhibitGallery::Take(QQmlComponent *prefab, QQuickItem *parent) { Template::Take(prefab, parent); }
void ExhibitGallery::MakeKeepsake() { Template::Create(Template::ByName("GalleryKeepsake"), Object()); }

void ExhibitGallery::ShowAs(const QString &language, QQuickItem *label)
{
    const QString own = GameLanguage::Name();
    GameLanguage::Choose(language);
    // Off and on again, so that the label is enabled anew while the other language is chosen; the
    // player's own is put back straight afterwards.
    SceneObject::SetActive(label, false);
    SceneObject::SetActive(label, true);
    GameLanguage::Choose(own);
}

// A frame later, when the row's own behaviour has had the tap.
void ExhibitGallery::TellLastTouched(Label *label)
{
    // The QPointer turns null if the label is destroyed before the action runs.
    AsyncManager::AddAction([label = QPointer(label)] {
        const TouchableBehavior *touched = TouchableBehavior::RecentTouched;
        if (label && touched) label->SetText(QString("Touched last: ") + touched->metaObject()->className());
    });
}
