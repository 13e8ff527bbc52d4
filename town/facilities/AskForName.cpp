#include "AskForName.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "TextFormat.h"
#include "ToastManager.h"
#include <QRegularExpression>

static constexpr int LongestName = 24;

QString TidiedName(QString name, int longest)
{
    static const QRegularExpression tag("<[^<>]*>");
    // Brackets that are left could close up to a tag again.
    name = name.remove(tag).remove('<').remove('>').simplified();
    return TextFormat::Shortened(name, longest).trimmed();
}

void AskForName(const QString &question, const QString &current, const std::function<void(const QString &)> &OnNamed)
{
    const auto answer = [OnNamed](bool ok, const QString &typed) {
        if (!ok) return;
        const QString name = TidiedName(typed, LongestName);
        name.isEmpty() ? ToastManager::AddBody(L::S("TEXT_ALERT_NAME_IS_EMPTY")) : OnNamed(name);
    };
    InputTextConfirmManager::OpenIPFDialog(question, L::S("WORD_OK"), L::S("WORD_CANCEL"), answer, current);
}
