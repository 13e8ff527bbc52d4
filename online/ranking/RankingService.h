#pragma once
#include <QString>
#include <functional>

// Sends the player's entries to the rankings: one for each category, a new one replaces the old one when it is higher.
class RankingService {
public:
    using Action = std::function<void()>;
    using TextAction = std::function<void(const QString &)>;

    static bool CanSendScore();  // takes part, signed in, with a network, and no operator
    // The body of an entry as it comes back, packed twice. Raises ZipError, also when it would be larger.
    static QByteArray Unpacked(const QString &body, qsizetype mostBytes);
    // The body is packed once by who calls. Whoever can't send is done at once.
    void SendRanking(const QString &category, const QString &body, qint64 score, const Action &OnEnd = {},
        const TextAction &OnError = {});
};
