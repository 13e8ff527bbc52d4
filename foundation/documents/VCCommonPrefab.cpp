#include "VCCommonPrefab.h"
#include "DataRowCommmonPrefab.h"
#include "TextureManager.h"
#include "WhileAlive.h"

void VCCommonPrefab::OnWake()
{
    if (LblBody) ownAlign = Qt::Alignment(int(LblBody->hAlign()) | int(LblBody->vAlign()));
}

void VCCommonPrefab::SetHeader(const QString &body)
{
    if (LblBody) LblBody->SetText(body);
}

void VCCommonPrefab::SetIconHeader(const QString &icon, const QString &body, const QColor &color)
{
    TextureManager::SetSpriteImage(ImgIcon, icon, color);
    SetHeader(body);
}

void VCCommonPrefab::SetText(const QString &body, int align)
{
    const Qt::Alignment aligns[] = {
        Qt::AlignLeft | Qt::AlignTop, Qt::AlignHCenter | Qt::AlignTop, Qt::AlignRight | Qt::AlignTop};
    if (LblBody) LblBody->SetAlign(align >= -1 && align <= 1 ? aligns[align + 1] : ownAlign);
    SetHeader(body);
}

void VCCommonPrefab::SetText(const QString &body, const Action &Action)
{
    OnClickBtn = Action;
    SetHeader(body);
}

void VCCommonPrefab::SetImage(const QString &img, const QColor &color, int height)
{
    if (!ImgStand) return;
    ImgStand->setScale(0);
    TextureManager::SetImage(ImgStand, img, color, WhileAlive(this, [=, this, request = ++newestImage](bool) {
        if (!ImgStand || newestImage != request) return;
        ImgStand->setSize(QSizeF(DataRowCommmonPrefab::Width, height));
        ImgStand->setScale(1);
    }));
}

void VCCommonPrefab::OnClickButton()
{
    if (const auto act = OnClickBtn) act();
}
