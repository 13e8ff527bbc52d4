/*
 * Answers which season, versus event or discount holds at the moment by filtering the "season" and
 * "discount" tables through Masters at each call. No result is kept here, so an answer can change
 * from one call to the next as spans begin and end. A look-up of a single current row gives the
 * fitting one with the lowest Order, or null. The figures drawn from a discount row then fall back
 * to a bonus of 0 or the unchanged price.
 */
#include "MasterQuery.h"
#include "Masters.h"
#include "NumberEx.h"
#include "ServerTimeManager.h"
#include "N.h"

using Row = ExMasterData;

// ---- seasons and versus

ExMasterData *MasterQuery::CurrentSeasonEvent()
{
    return Masters::GetOneByCond("season", [](const Row *row) { return row->IsVisibleNow() && !row->ForVersus(); });
}

ExMasterData *MasterQuery::CurrentSeasonEventInShop()
{
    return Masters::GetOneByCond("season", [](const Row *row) { return row->IsActiveNow() && !row->ForVersus(); });
}

// Lists come sorted by Order, so this picks the highest fitting one, where GetOneByCond picks the
// lowest. The two callers below don't leave out versus seasons.
static ExMasterData *LastOf(const MasterRows &rows) { return rows.isEmpty() ? nullptr : rows.last(); }

ExMasterData *MasterQuery::RecentSeasonEvent() { return LastOf(Masters::GetByCond("season", &Row::IsVisibleNow)); }
ExMasterData *MasterQuery::RecentSeasonEventInShop() { return LastOf(Masters::GetByCond("season", &Row::IsActiveNow)); }

ExMasterData *MasterQuery::CurrentVersusEvent()
{
    return Masters::GetOneByCond("season", [](const Row *row) { return row->IsActiveNow() && row->ForVersus(); });
}

// Without a span, or with one that can't be read, nothing is announced.
static bool StartsLater(const Row *row)
{
    const Row *span = row->EnableSpan();
    const auto start = span ? DateTime::Parse(span->SpanFrom()) : std::nullopt;
    return start && *start > ServerTimeManager::Now();
}

MasterRows MasterQuery::IncomingSeasonEvents()
{
    return Masters::GetByCond("season", [](const Row *row) { return StartsLater(row) && !row->ForVersus(); });
}

// ---- discounts; the percentage stands in RewardMasterID

static ExMasterData *DiscountOf(const QString &kind)
{
    return Masters::GetOneByCond("discount",
        [&](const Row *row) { return row->RewardType() == kind && row->IsInCond("CondBody") && row->IsActiveNow(); });
}

ExMasterData *MasterQuery::GetCurrentDropSS() { return DiscountOf("DropSS"); }
ExMasterData *MasterQuery::OpeRoomDiscount() { return DiscountOf("OpeRoom"); }

int MasterQuery::GetCurrentDropSSAddRate()
{
    const Row *bonus = GetCurrentDropSS();
    return bonus ? NumberEx::SafeIntParse(bonus->RewardMasterID()) : 0;
}

int MasterQuery::DropSoulstone(int amount) { return N::GainedPer(amount, GetCurrentDropSSAddRate()); }

int MasterQuery::CurrentOpeRoomPrice(int price)
{
    const Row *discount = OpeRoomDiscount();
    if (!discount) return price;
    const float percent = 100.f - float(NumberEx::SafeIntParse(discount->RewardMasterID()));
    // A RewardMasterID of 30 turns a price of 50 into 70 * 50 / 100 = 35. Under a discount the
    // result is at least 1, even at 100 percent or for a price of 0.
    return std::max(1, N::RoundToInt(percent * float(price) / 100.f));
}

MasterRows MasterQuery::GetDiscountsIncomingForNotification()
{
    // CondBody isn't asked here, so a discount can be announced while its condition doesn't hold.
    return Masters::GetByCond(
        "discount", [](const Row *row) { return row->DoNotice() && !row->NoticeKey().isEmpty() && StartsLater(row); });
}
