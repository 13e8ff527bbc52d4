#pragma once
#include "GridWhisperManager.h"
#include "SelectCharaListManager.h"

// Fills and opens what today's game has no way to, for the scene "attic".
class Attic : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(GridWhisperManager, whispers, Whispers);
    WIRED(SelectCharaListManager, wins, Wins);
    WIRED(GridPanelBase, portraits, Portraits);

    enum Notice { Version, Hotfix, Webpage, Whisper, Ranking };
    Q_ENUM(Notice)

    Q_INVOKABLE void ListWhispers();
    Q_INVOKABLE void ListWins();
    Q_INVOKABLE void ListPortraits();
    Q_INVOKABLE void OpenContractGrid();  // over the screen of a new adventurer
    Q_INVOKABLE void Receive(Attic::Notice notice);
};
