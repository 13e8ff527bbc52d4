/*
 * Draws one record of the list dialog and reports clicks and toggles to that dialog. SetVisual
 * fills in the texts and switches, then asks for the pictures; LoadTargets counts those still
 * awaited, and OnLoadImages swaps the loading sign for the panel when none is left. LastLoadImage
 * numbers the drawings, so that an answer to an earlier one doesn't touch the count.
 */
#include "RowExDD2.h"
#include "DebugHelper.h"
#include "ExDD2.h"
#include "Picture.h"
#include "QualityHelper.h"
#include "SceneObject.h"
#include "S.h"
#include "TextureManager.h"
#include "WhileAlive.h"

void RowExDD2::SetData(const std::shared_ptr<RowDataExDD2> &row)
{
    ThisData = row;
    SetVisual();
}

void RowExDD2::SetVisual()
{
    // Both change before the check for a record, so answers still under way are outdated even when
    // there is nothing to draw.
    LoadTargets = 0;
    ++LastLoadImage;
    if (!ThisData) return DebugHelper::W("RowExDD2.SetVisual can not find ThisData. ");
    const RowDataExDD2 &row = *ThisData;
    SceneObject::SetActive(GMOLoading, true);
    SceneObject::SetActive(GMOPanel, false);
    SceneObject::SetActive(GMOCheck, Parent && Parent->UseCheck && row.UseBtn);
    SceneObject::SetActive(GMOStar, Parent && Parent->UseFav && row.UseFav);
    if (TglStar) TglStar->SetBody(row.Fav);
    if (TglCheck) TglCheck->SetBody(row.Selected);
    if (RowBG) RowBG->SetColor(S::ToColor(row.BGColor));
    SetText(GMOBody, LblBody, row.DispName);
    SetText(GMOSubBody, LblSubBody, row.BodyBeside ? "" : row.DispBody);
    SceneObject::SetActive(LblMarks, row.BodyBeside);
    LblMarks->SetText(row.BodyBeside ? row.DispBody.trimmed() : "");
    LoadIcon(row.DispIconImage1);
    LoadPicture(row.DispImage);
    // Without pictures no answer would ever show the panel, so it is called directly: the count
    // goes from 0 to -1, which passes as done.
    if (LoadTargets <= 0) OnLoadImages();

    const bool acts = Parent && Parent->OnClickBtn && row.UseBtn;
    SceneObject::SetActive(GMOBtnDo, acts);
    SceneObject::SetActive(GMOBtnDoQuestion, acts && Parent->UseQuestion);
    SceneObject::SetActive(GMOBtnDoSelect, acts && !Parent->UseQuestion);
    if (acts) GMOBtnDoSelect->SetText(Parent->BtnName);
}

void RowExDD2::SetText(const QPointer<QQuickItem> &slot, AttachVisualText *label, const QString &text)
{
    SceneObject::SetActive(slot, !text.isEmpty());
    // Set even when empty, so that a row used again doesn't keep its former text.
    if (label) label->SetBody(text);
}

void RowExDD2::LoadIcon(const QString &key)
{
    SceneObject::SetActive(GMOIcon1, !key.isEmpty());
    if (!ImgIcon1 || key.isEmpty()) return;
    // At lower quality the image stays blank and isn't counted, so the panel doesn't wait for it.
    if (!QualityHelper::QualityIsBetterThanNormal()) return ImgIcon1->SetBlank();
    // Counted before the request, so that even an immediate answer finds its picture in the count.
    ++LoadTargets;
    ImgIcon1->IsSet = true;  // the binding only says where and in which colour
    const auto loaded = WhileAlive(this, [this, drawing = LastLoadImage](bool) {
        if (LastLoadImage == drawing) OnLoadImages();
    });
    TextureManager::SetSpriteImage(ImgIcon1->UI(), key, ImgIcon1->ImgColor, loaded);
}

void RowExDD2::LoadPicture(const QString &key)
{
    SceneObject::SetActive(GMOImg, !key.isEmpty());
    if (!ImgStand || key.isEmpty()) return;
    if (!QualityHelper::QualityIsBetterThanNormal()) return ImgStand->SetBlank();
    ++LoadTargets;
    ImgStand->IsSet = true;
    const auto loaded = WhileAlive(this, [this, key, drawing = LastLoadImage](bool, const QImage &picture) {
        if (LastLoadImage != drawing) return;
        // A missing image item only skips the drawing; the answer still counts, or the loading
        // sign would stay.
        if (Picture *stand = ImgStand ? ImgStand->UI() : nullptr) {
            stand->SetPicture(key, picture);
            stand->SetColor(ImgStand->ImgColor);
        }
        OnLoadImages();
    });
    TextureManager::LoadTexture(key, loaded);
}

// Whether they could be loaded doesn't matter.
void RowExDD2::OnLoadImages()
{
    // With two pictures the first answer leaves 1 and returns, the second leaves 0 and shows the
    // panel.
    if (--LoadTargets > 0) return;
    SceneObject::SetActive(GMOLoading, false);
    SceneObject::SetActive(GMOPanel, true);
}

void RowExDD2::OnClickRecord()
{
    if (Parent) Parent->DoOnClickRecord(this);
}

void RowExDD2::OnClickBtnDo()
{
    if (Parent) Parent->DoOnClickBtn(this);
}

void RowExDD2::OnTglCheck()
{
    // The record is changed first, so the dialog finds the new state in it.
    if (TglCheck && ThisData) ThisData->Selected = TglCheck->GetValue();
    if (Parent) Parent->DoOnTglCheck(this);
}

void RowExDD2::OnTglStar()
{
    if (TglStar && ThisData) ThisData->Fav = TglStar->GetValue();
    if (Parent) Parent->DoOnTglStar(this);
}
