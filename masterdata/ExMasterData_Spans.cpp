/*
 * Decides whether a master row's time spans are open and turns their ends into dates. IsActiveNow
 * and IsVisibleNow send their span row through SpanCheck, which parses both ends once and keeps
 * them in that row's cache. The ThisSpan methods read this row's own ends strictly through DateOr,
 * while UniversalSpanTo forgives bad text.
 */
#include "ExMasterData.h"
#include "ExMasterData_Parsed.h"
#include "ServerTimeManager.h"
#include "TextFormat.h"

static DateTime DateOr(const QString &text, const DateTime &empty)
{
    // Only an empty end means "open"; other text that is no date throws, so a typing error can't
    // pass as an endless span.
    if (text.isEmpty()) return empty;
    if (const auto date = DateTime::Parse(text)) return *date;
    throw FormatError(("A span ends or begins at no date: " + text).toStdString());
}

bool ExMasterData::SpanCheck(const ExMasterData *span)
{
    // A row without a span is not limited in time.
    if (!span) return true;
    auto &window = span->Cache().Window;
    // Parsed at the first check and then reused, so later checks compare dates only.
    if (!window) window = {DateTime::Parse(span->SpanFrom()), DateTime::Parse(span->SpanTo())};
    // Unlike in DateOr, an end that doesn't parse closes the span instead of opening it or
    // throwing.
    if (!window->From || !window->To) return false;
    const DateTime now = ServerTimeManager::Now();
    // Both ends belong to the span: at the very moment of To it still holds.
    return *window->From <= now && now <= *window->To;
}

bool ExMasterData::IsActiveNow() const { return SpanCheck(EnableSpan()); }
bool ExMasterData::IsVisibleNow() const { return SpanCheck(VisibleSpan()); }
DateTime ExMasterData::ThisSpanFrom() const { return DateOr(SpanFrom(), DateTime()); }
DateTime ExMasterData::ThisSpanTo() const { return DateOr(SpanTo(), DateTime::Max()); }
// Text that is no date gives Max here, where ThisSpanTo would throw.
DateTime ExMasterData::UniversalSpanTo() const { return DateTime::Parse(SpanTo()).value_or(DateTime::Max()); }
