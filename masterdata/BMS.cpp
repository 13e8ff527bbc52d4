/*
 * Holds the rows of the small tables and answers whether a time span is open. Install replaces all
 * tables together, All hands out the lists themselves, and spans are looked up by ID among the
 * designer tables in Masters.
 */
#include "BMS.h"
#include "DebugHelper.h"
#include "L.h"
#include "Masters.h"
#include "ServerTimeManager.h"

namespace {
struct SmallTables {
    QList<m_league> league;
    QList<m_newsprefab> newsprefab;
    QList<m_union> Unions;
    RECORD
};
// The table is called "union" in the JSON, which is a reserved word in C++, so its field needs
// another name.
DESCRIBE(SmallTables, FIELDS(league, newsprefab), FIELD_AS("union", Unions))
SmallTables tables;
}

template<> const QList<m_league> &BMS::All() { return tables.league; }
template<> const QList<m_newsprefab> &BMS::All() { return tables.newsprefab; }
template<> const QList<m_union> &BMS::All() { return tables.Unions; }

// Reading finishes before the assignment, so a JsonError leaves the old rows in place. After
// success, pointers to earlier rows are no longer valid.
void BMS::Install(const QByteArray &content) { tables = Json::Read<SmallTables>(content); }

ExMasterData *BMS::ToExSpan(const QString &spanID) { return Masters::GetByID(spanID); }

bool BMS::IsInSpan(const QString &spanID)
{
    const ExMasterData *span = ToExSpan(spanID);
    const auto from = span ? DateTime::Parse(span->SpanFrom()) : std::nullopt,
               to = span ? DateTime::Parse(span->SpanTo()) : std::nullopt;
    if (DebugHelper::CanUse) {
        DebugHelper::L("spanID = " + spanID);
        DebugHelper::L(QString("fr1 = %1").arg(from.has_value()));
        DebugHelper::L(QString("to1 = %1").arg(to.has_value()));
        DebugHelper::L("fr = " + from.value_or(DateTime()).ToText("r"));
        DebugHelper::L("to = " + to.value_or(DateTime()).ToText("r"));
    }
    const DateTime now = ServerTimeManager::Now();
    // One missing or unreadable end is enough to open the span on both sides.
    return !from || !to || (*from < now && now < *to);
}

QString BMS::DispName(const SmallMaster *obj) { return L::S("MasterName-" + obj->ID); }
QString BMS::DispDesc(const SmallMaster *obj) { return L::S("MasterDesc-" + obj->ID); }
