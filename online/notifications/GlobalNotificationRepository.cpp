/*
 * Schedules what the device shows while the player is away. Each run clears the earlier
 * notifications, then adds five reminders, an optional test note and the starts of coming seasons,
 * leagues and discounts. It does nothing unless the device is mobile and the player's setting is
 * there.
 */
#include "GlobalNotificationRepository.h"
#include "BMQ.h"
#include "DeployManager.h"
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "NotificationManager.h"
#include "Preferences.h"
#include "ServerTimeManager.h"
#include "UserData.h"

static constexpr auto Title = "Cindervaults";
static constexpr auto TestNote = "Admin.Note.Test";

static void AnnounceStart(const ExMasterData *span, const QString &body, const QString &category)
{
    // A start two hours ahead gives 7200. One that has passed gives a negative delay and one
    // without a span gives 0, and neither is scheduled.
    const int delay = span ? int(span->ThisSpanFrom().SecondsSince(ServerTimeManager::Now())) : 0;
    if (delay > 0) NotificationManager::AddNotification(Title, body, category, delay);
}

bool GlobalNotificationRepository::CanSendNotification() const
{
    return DeployManager::IsMobile() && UserData::HasStrKey(UserData::KEY_LOCAL_NOTIFICATION);
}

void GlobalNotificationRepository::SendCommonNotifications()
{
    if (!CanSendNotification()) return;
    // Without this, every further call would add the same notifications again.
    NotificationManager::ResetNotification();

    const GameVariables &tuning = Masters::Values;
    int step = 0;
    for (const int delay : {tuning.NotifyForTownStep1, tuning.NotifyForTownStep2, tuning.NotifyForTownStep3,
             tuning.NotifyForTownStep4, tuning.NotifyForTownStep5})
        NotificationManager::AddNotification(
            Title, L::S("TEXT_NOTIFICATION_" + QString::number(++step)), "Other", delay);

    if (Preferences::Has(TestNote)) {
        // The note moves from the preferences into the member, so later calls still have it but
        // the next start of the program doesn't.
        noteTest = Preferences::Text(TestNote);
        Preferences::Delete(TestNote);
    }
    if (!noteTest.isEmpty()) NotificationManager::AddNotification(Title, noteTest, "Other", 15);

    for (const ExMasterData *season : MasterQuery::IncomingSeasonEvents())
        AnnounceStart(season->EnableSpan(), L::S("TEXT_NOTIFICATION_Season", season->DispName()), "Season");
    for (const m_league *league : BMQ::IncomingLeague())
        AnnounceStart(BMS::ToExSpan(league->Enable), L::S("TEXT_NOTIFICATION_League", BMS::DispName(league)), "League");
    for (const ExMasterData *discount : MasterQuery::GetDiscountsIncomingForNotification())
        AnnounceStart(discount->EnableSpan(), discount->StrBodyDiscountNotification(), "Campaign");
}
