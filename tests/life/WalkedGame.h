#pragma once
#include "Walker.h"
#include "app/StartedGame.h"

// The whole game in the hands of a walker, and what makes a walk fail: anything in the log from a warning up, an error
// dialog without a reason, a cover that stays, a screen without a way on, a balance below zero.
class WalkedGame : public StartedGame {
public:
    static bool RunWaits();                                       // for the player
    static UserData::Profile LastFinishedSave(const QDir &data);  // also while a game is writing the next

protected:
    explicit WalkedGame(quint32 seed = 1) : walker(seed) {}
    void SetUp() override;
    void TearDown() override;

    // All of these answer false as soon as something is wrong; the walker's trail tells what.
    bool Launch();             // until the title has found the save
    bool Wander(int actions);  // fewer when the game quits
    bool FindWayOn();          // to the start button, to the town's square, or to the next step of the run
    bool EnterTown();          // from the title
    bool SendDown(const std::shared_ptr<StoredCharaData> &adventurer);  // from the town, until the run waits for them
    bool Complain(const QString &what);

    void FailRequests(int count);  // the next ones, 0 for none; errors that tell of it pass from now on
    void Pass(double seconds);     // on every clock
    static bool IsIn(const char *scene) { return Scenes::I().Current() == scene; }

    Walker walker;
    bool hasQuit = false;
    QSet<QString> visited;  // states of the graphs and kinds of room events

private:
    bool IsSound();
    bool Urge(const char *goal, const std::function<bool()> &isThere, const std::function<bool()> &push);
    bool BackOut();
    void NoteVisit(const QString &state);
};
