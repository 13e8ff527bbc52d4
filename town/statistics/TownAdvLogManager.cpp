/*
 * Joins the adventure log into one text at each enabling, with the part up to the first ']' as a
 * coloured line above its entry.
 */
#include "TownAdvLogManager.h"
#include "ControllerTown.h"
#include "L.h"
#include "UserData.h"

void TownAdvLogManager::OnEnable()
{
    QStringList entries = UserData::GetAdventureLogs();
    for (QString &entry : entries) {
        // Without a ']' this is -1 + 1 = 0, and the entry stays whole below an empty heading.
        const qsizetype age = entry.indexOf(']') + 1;
        entry = L::CLZ(entry.left(age), "A98", 13) + '\n' + entry.mid(age);
    }
    LblBody->SetText(entries.join("\n\n"));
}

void TownAdvLogManager::CloseWindow() { ControllerTown::Visit(&ControllerTown::OpenMenu); }
