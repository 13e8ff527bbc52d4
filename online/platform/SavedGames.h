#pragma once
#include <QByteArray>
#include <QString>
#include <functional>
#include <memory>

// Saved games in the platform's cloud. This one keeps them in files below the data folder, for machines without one.
// Each answer comes in a later frame; an empty error text is success.
class SavedGames {
public:
    struct Game {
        QString Name;
        bool IsOpen = false;
    };
    using Handle = std::shared_ptr<Game>;
    using Answer = std::function<void(const QString &error)>;

    static bool IsReady();  // the player is signed in
    static void Open(const QString &name, const std::function<void(const Handle &, const QString &error)> &OnEnd);
    static void Read(const Handle &game,
        const std::function<void(const QByteArray &, const QString &error)> &OnEnd);  // empty: nothing yet
    static void Write(const Handle &game, const QByteArray &bytes, const Answer &OnEnd);
    static void Delete(const Handle &game);

    // For tests.
    static inline bool CanOpen = true, CanRead = true, CanWrite = true;
    static inline double Delay = 0;  // seconds until an answer
    static void Reset();
};
