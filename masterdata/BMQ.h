#pragma once
#include "BMS.h"
#include "N.h"

// The named questions to the small tables; every search walks a table in its order.
class BMQ {
public:
    static QList<const m_newsprefab *> CurrentActiveNewsPrefab();
    static const m_newsprefab *NextActivatedNewsPrefab();  // the first that the player hasn't seen

    static QList<const m_union *> GetAllUnions();
    static const m_union *GetDefaultUnion();
    static const m_union *GetRandomUnion();
    static const m_union *GetUnionByOrder(int order);  // also one whose time is over

    static const m_league *CurrentSeasonLeague() { return CurrentLeague(); }
    static const m_league *CurrentLeague();
    static bool LeagueIsGoing() { return CurrentLeague() != nullptr; }
    static QList<const m_league *> ClosedLeagues();
    static QList<const m_league *> IncomingLeague();

    // One draw 0..99 for each element, the smallest wins.
    template<class T> static T GetRandomPick(const QList<T> &list)
    {
        T picked{};
        int smallest = 100;
        for (const T &element : list)
            if (const int draw = N::Dice(0, 100); draw < smallest) {
                smallest = draw;
                picked = element;
            }
        return picked;
    }
    template<class T> static QList<T> Shuffled(const QList<T> &list)  // the same draws; all elements by theirs
    {
        QList<std::pair<int, T>> drawn;
        for (const T &element : list) drawn.append({N::Dice(0, 100), element});
        std::stable_sort(drawn.begin(), drawn.end(), [](const auto &a, const auto &b) { return a.first < b.first; });
        QList<T> shuffled;
        for (const auto &[draw, element] : drawn) shuffled.append(element);
        return shuffled;
    }
};
