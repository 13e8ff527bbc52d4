#pragma once
#include <QString>

// Names this running copy of the game, and sees to it that only one of them plays on a data folder.
class SingleSessionService {
public:
    SingleSessionService() = default;
    ~SingleSessionService() { Leave(); }
    SingleSessionService(const SingleSessionService &) = delete;

    QString PPKey = "SessionProcess";
    QString CurrentProcess;

    void SetProcess();
    // Whether the data folder is another running copy's; a free one becomes this copy's. When the folder is covered,
    // the game's data folder moves to the one beneath, and the game ends.
    bool IsDuplicated();
    bool IsCovered() const;  // a drive that was mounted since the start has a save of its own there

private:
    void StayBeneath();
    void Leave();
    QString previousProcess;
    int folder = -1;        // open and locked: the system frees it however the program ends
    bool hasBegun = false;  // on a folder, which may have gone since
};
