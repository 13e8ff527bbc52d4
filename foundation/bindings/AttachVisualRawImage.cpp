/*
 * Draws a picture by its key through the texture manager, or blanks it when the key is empty.
 */
#include "AttachVisualRawImage.h"
#include "DebugHelper.h"
#include "TextureManager.h"

void AttachVisualRawImage::SetBody(const QString &n, const QColor &color)
{
    Body = n;
    ImgColor = color;
    AfterSetBody();
}

void AttachVisualRawImage::SetBlank()
{
    Picture *image = UI();
    if (!image) return;
    image->LoadNumber = 0;  // one still on its way no longer belongs here
    image->SetBlank();
    image->SetColor(Qt::transparent);
}

Picture *AttachVisualRawImage::UI() const { return Widget<Picture>(); }

void AttachVisualRawImage::SetVisual()
{
    // Comes first because the log line below reads the widget's name, also on an object without a
    // Picture.
    if (!HasUI()) return;
    if (Body.isEmpty()) return SetBlank();
    DebugHelper::L("SetVisual " + Body + " to " + UI()->objectName());
    TextureManager::SetImage(UI(), Body, ImgColor);
}
