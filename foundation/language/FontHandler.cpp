#include "FontHandler.h"
#include "GameLanguage.h"
#include "Label.h"

void FontHandler::OnEnable()
{
    if (auto *label = qobject_cast<Label *>(Object())) SetFont(label);
    else Remove();
}

void FontHandler::SetFont(Label *label) const
{
    if (!GameLanguage::IsChosen()) return;
    const QString language = GameLanguage::Name();
    QFont font = label->font();
    font.setFamily(language == "Korean" ? FontKr : language == "Russian" ? FontRu : DefaultFont);
    label->setFont(font);
}
