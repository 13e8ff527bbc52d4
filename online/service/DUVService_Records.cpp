/*
 * Describes the records exchanged with the service by their fields, so that S::ToJson and
 * S::FromJson can turn them into JSON and back. Requests leave through ToJson; stocked data comes
 * in through FromJson and keeps its body and dates as the texts received, which RawBody and
 * ThisUpdated convert when asked. The nested amounts of StoredPaidItem are written the same way.
 */
#include "DUVService.h"
#include "Masters.h"
#include "S.h"

DESCRIBE(DUVService::DUVPostData, FIELDS(salt, body))
DESCRIBE(DUVService::DUVSendBody, FIELDS(action, game, id, poster, credit, category, body, testing, score, TTL))
DESCRIBE(DUVService::PaymentDUVSendBody, BASE(DUVSendBody),
    FIELDS(platform, code, json, signature, payload, itemid, amount, price, version))
DESCRIBE(DUVService::DUVSendBodyForGroup, BASE(DUVSendBody), FIELDS(dispname, byname, image))
DESCRIBE(DUVService::DUVStockedData, FIELDS(id, poster, category, body, score, amount, updated, timestamp, TTL))
DESCRIBE(
    DUVService::DUVStockedDataArrayAmount, FIELDS(id, poster, category, body, score, updated, timestamp, TTL, amount))
DESCRIBE(DUVService::DUVRankingData, FIELDS(rank, score, poster, body))
DESCRIBE(DUVService::DUVGroupMemberData, FIELDS(poster, dispname, image))
DESCRIBE(DUVService::DUVGroupData, FIELDS(id, poster, category, dispname, members, updated, timestamp, TTL))

QString DUVService::DUVSendBody::ToJson() const { return S::ToJson(*this); }
// Here *this is a PaymentDUVSendBody, so the payment fields are handed over along with those of
// the base.
QString DUVService::PaymentDUVSendBody::ToJson() const { return S::ToJson(*this); }
QString DUVService::DUVSendBodyForGroup::ToJson() const { return S::ToJson(*this); }

// Missing and unreadable dates both become the default DateTime, so callers can't tell the two
// apart.
static DateTime DateOf(const QString &text) { return DateTime::Parse(text).value_or(DateTime()); }

// Unpacked anew on each call; keep the result if it is needed more than once.
QString DUVService::DUVStockedData::RawBody() const { return S::DoUnzip(body); }
DateTime DUVService::DUVStockedData::ThisUpdated() const { return DateOf(updated); }
DUVService::DUVStockedData DUVService::DUVStockedData::FromJson(const QString &json)
{
    return S::FromJson<DUVStockedData>(json);
}

QString DUVService::DUVStockedDataArrayAmount::RawBody() const { return S::DoUnzip(body); }
DateTime DUVService::DUVStockedDataArrayAmount::ThisUpdated() const { return DateOf(updated); }
DUVService::DUVStockedDataArrayAmount DUVService::DUVStockedDataArrayAmount::FromJson(const QString &json)
{
    return S::FromJson<DUVStockedDataArrayAmount>(json);
}

QString DUVService::DUVRankingData::RawBody() const { return S::DoUnzip(body); }

// Groups above the limit count as full too: with a limit of 30, both 30 and 31 members are full,
// 29 are not.
bool DUVService::DUVGroupData::IsFull() const { return members.size() >= Masters::Values.NumMaxSyndicateMembers; }
DateTime DUVService::DUVGroupData::ThisUpdated() const { return DateOf(updated); }

void StoredPaidItem::Set(const QString &itemtype, const QString &product, const QString &platform, qint64 value)
{
    // Replaces and doesn't add: setting 5 and then 3 under the same three keys leaves 3.
    Amounts[itemtype][product][platform] = value;
}

QString StoredPaidItem::ToJson() const { return S::ToJson(Amounts); }
