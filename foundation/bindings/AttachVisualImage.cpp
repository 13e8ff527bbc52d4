/*
 * Stores an icon's key and colour and has the texture manager draw them; an empty key gives a
 * transparent blank. SetBody ends in SetColor, so key and colour are drawn together.
 */
#include "AttachVisualImage.h"
#include "TextureManager.h"

void AttachVisualImage::SetBody(const QString &f, const QString &n, const QColor &color)
{
    File = f;
    Body = n;
    SetColor(color);
}

void AttachVisualImage::SetColor(const QColor &color)
{
    ImgColor = color;
    AfterSetBody();
}

void AttachVisualImage::SetBlank()
{
    Picture *image = UI();
    if (!image) return;
    image->SetColor(Qt::transparent);
    image->SetBlank();
}

Picture *AttachVisualImage::UI() const { return Widget<Picture>(); }

void AttachVisualImage::SetVisual()
{
    if (Body.isEmpty()) SetBlank();
    else if (HasUI()) TextureManager::SetSpriteImage(UI(), Body, ImgColor);
}
