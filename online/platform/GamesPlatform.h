#pragma once
#include "OrderedMap.h"
#include <functional>

// The device's games service: who plays, achievements and leaderboards. This one keeps them in a file below the data
// folder, for machines that have none; the player is signed in from the start. Answers come in a later frame.
class GamesPlatform {
public:
    using BoolAction = std::function<void(bool)>;

    static bool IsAuthenticated() { return isAuthenticated; }
    static QString UserID();  // "" when signed out
    static void Authenticate(const BoolAction &OnEnd);
    static void ReportProgress(const QString &key, double progress, const BoolAction &OnEnd);
    static void ReportScore(const QString &key, qint64 score, const BoolAction &OnEnd);  // the best one is kept
    static void ShowAchievements();  // all there are, with those that were reported lit
    static void ShowLeaderboard();   // the best scores that it keeps
    static OrderedMap<double> Achievements();
    static OrderedMap<double> Scores();

    // For tests.
    static inline bool Fails = false;  // every request
    static inline double Delay = 0;    // seconds until an answer
    static inline QStringList Shown;   // screens that were asked for
    static void SetAuthenticated(bool value) { isAuthenticated = value; }
    static void Reset();

private:
    static inline bool isAuthenticated = true;
};
