/*
 * Answers the named questions by walking a small table with a test for each row, collecting all
 * matches or stopping at the first. Open is the usual test: the row's Enable span and its
 * conditions must both hold.
 */
#include "BMQ.h"
#include "Masters.h"
#include "ServerTimeManager.h"
#include "UserData.h"

// The pointers lead into the lists that BMS holds, so they must not be kept across BMS::Install.
template<class T, class Fits> static QList<const T *> Rows(const Fits &fits)
{
    QList<const T *> rows;
    for (const T &row : BMS::All<T>())
        if (fits(row)) rows.append(&row);
    return rows;
}

template<class T, class Fits> static const T *First(const Fits &fits)
{
    for (const T &row : BMS::All<T>())
        if (fits(row)) return &row;
    return nullptr;
}

static bool Open(const SmallMaster &row) { return BMS::IsInSpan(row.Enable) && BMS::IsInCond(row.CondBody); }

QList<const m_newsprefab *> BMQ::CurrentActiveNewsPrefab() { return Rows<m_newsprefab>(Open); }

const m_newsprefab *BMQ::NextActivatedNewsPrefab()
{
    // A row counts as seen once the player's data has a key with its ID.
    return First<m_newsprefab>([](const m_newsprefab &row) { return Open(row) && !UserData::HasStrKey(row.ID); });
}

QList<const m_union *> BMQ::GetAllUnions() { return Rows<m_union>(Open); }
const m_union *BMQ::GetDefaultUnion()
{
    return First<m_union>([](const m_union &row) { return Open(row) && row.Order == 0; });
}
// Null when no union is open, as the pick from an empty list is a default value.
const m_union *BMQ::GetRandomUnion() { return GetRandomPick(GetAllUnions()); }
const m_union *BMQ::GetUnionByOrder(int order)
{
    return First<m_union>([&](const m_union &row) { return row.Order == order; });
}

const m_league *BMQ::CurrentLeague() { return First<m_league>(Open); }

QList<const m_league *> BMQ::ClosedLeagues()
{
    // Looks at Visible instead of Enable, so whether a league is running makes no difference here.
    return Rows<m_league>(
        [](const m_league &row) { return BMS::IsInCond(row.CondBody) && BMS::IsInSpan(row.Visible); });
}

// By universal time, as reminders are scheduled.
QList<const m_league *> BMQ::IncomingLeague()
{
    const DateTime now = ServerTimeManager::Now2().Get();
    return Rows<m_league>([&](const m_league &row) {
        const ExMasterData *span = BMS::ToExSpan(row.Enable);
        const auto start = span ? DateTime::Parse(span->SpanFrom()) : std::nullopt;
        // Leagues without a span row or with an unreadable start are left out, though
        // BMS::IsInSpan would treat them as open.
        return start && *start > now;
    });
}
