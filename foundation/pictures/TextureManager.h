#pragma once
#include "Behaviour.h"
#include "Picture.h"
#include "Singleton.h"

// Shows icons and larger pictures by key in picture widgets. Of several requests for one widget the newest wins; asking
// again for what a widget already shows costs next to nothing. Before the content is prepared nothing is shown.
//
// Only the part of a key after its last "." counts: "icon.IconAtlas.ui_back" is the icon "ui_back".
class TextureManager : public Behaviour, public Singleton<TextureManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using BoolAction = std::function<void(bool)>;
    using OnPicture = std::function<void(bool, const QImage &)>;
    using Atlas = std::function<QImage(const QString &name)>;  // null for an unknown name

    static constexpr auto FILE_ATLAS_ICON = "IconAtlas";
    Atlas IconSprite = Picture::LoadIcon;

    // OnEnd comes on a later frame. An icon that isn't there leaves the widget blank and reports false; a texture that
    // can't be loaded leaves it blank and reports nothing; an overtaken request reports true.
    static void SetSpriteImage(
        Picture *Target, const QString &key, const QColor &FinishColor = Qt::white, const BoolAction &OnEnd = {});
    static void SetImage(
        Picture *Target, const QString &key, const QColor &FinishColor = Qt::white, const BoolAction &OnEnd = {});
    static void SetImageByURL(
        Picture *Target, const QString &url, const QColor &FinishColor = Qt::white, const BoolAction &OnEnd = {});

    static void LoadTexture(const QString &key, const OnPicture &OnEnd);  // a known one comes inside the call
    static void LoadSprite(const QString &key, const OnPicture &OnEnd);   // no answer for an unknown one

    static void PrepareIconSprite(const Atlas &file);
    static void UnloadAllResources();
};
