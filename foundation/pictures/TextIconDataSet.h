#pragma once
#include "TextureManager.h"

// An icon with its text.
struct TextIconDataSet {
    QString image, text;

    void SetImage(Picture *Target, const QColor &color = Qt::white) const
    {
        TextureManager::SetSpriteImage(Target, image, color);
    }
};
