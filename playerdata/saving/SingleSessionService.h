#pragma once
#include <QString>

// Names this running copy of the game, and sees to it that only one of them plays on a data folder, and that it never
// replaces a save that has turned up there meanwhile.
class SingleSessionService {
public:
    SingleSessionService() = default;
    ~SingleSessionService() { Leave(); }
    SingleSessionService(const SingleSessionService &) = delete;

    QString PPKey = "SessionProcess";
    QString CurrentProcess;

    void SetProcess();
    // Whether the data folder is another's; a free one becomes this copy's. When another save has turned up there, this
    // one is kept among its backups, and the game ends.
    bool IsDuplicated();
    bool HasGivenWay() const { return hasGivenWay; }  // to such a save; the message that tells it ends the game
    bool MayWrite();                                  // the preferences, which then bear this copy's name

private:
    bool MeetsAnother() { return hasBegun && (IsInPlace() ? IsReplaced() : IsCovered()); }
    bool IsInPlace() const;  // the folder on which this copy has begun
    bool IsReplaced();       // the save in it: copied there by hand, or by a program that keeps folders alike
    bool IsCovered() const;  // a drive that was mounted since the start has a save of its own there
    QString NameIn(const char *file) const;
    void GiveWay();
    void Leave();

    QString previousProcess;
    int folder = -1;          // open and locked: the system frees it however the program ends
    bool hasBegun = false;    // on a folder, which may have gone since
    bool hasWritten = false;  // there
    bool hasGivenWay = false;
};
