#include "LoadTextByLang.h"
#include "L.h"
#include "Label.h"

void LoadTextByLang::OnEnable()
{
    auto *label = qobject_cast<Label *>(Object());
    if (!label) return;
    if (ThisType == KEY) {
        Key = Key.trimmed();
        label->SetText(L::S(Key));
    } else if (ThisType == KEY_TIER) {
        QString text;
        for (const QString &each : Keys) text = text.isEmpty() ? L::S(each) : L::S(each, text);
        label->SetText(text);
    }
}
