/*
 * Shows or clears a slot's icon and amount, and keeps the help text that a tap opens.
 */
#include "HeaderCurrencySlot.h"
#include "Tell.h"

void HeaderCurrencySlot::SetVisual(const QString &img, const QString &body, const QString &help)
{
    if (ImgIcon) ImgIcon->SetBody(img);
    if (LblBody) LblBody->SetBody(body);
    HelpBody = help;
    // Comes last, since it is the notify signal of helpBody: a binding that reads it now gets the
    // new text.
    emit shown();
}

void HeaderCurrencySlot::SetBlank()
{
    if (ImgIcon) ImgIcon->SetBlank();
    if (LblBody) LblBody->SetBlank();
    HelpBody.clear();
    emit shown();
}

void HeaderCurrencySlot::OnClickOpenHelp()
{
    if (!HelpBody.isEmpty()) TellText(HelpBody);
}
