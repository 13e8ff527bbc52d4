/*
 * Fetches a gift by its code and hands its contents to the player once. GetGiftData reads and
 * checks the record, and ReceiveGift then takes the contents and leaves a mark under the gift's
 * OpenKey.
 */
#include "DirectGiftService.h"
#include "DUVManager.h"
#include "UserData.h"

void DirectGiftService::GetGiftData(const QString &key, const OnGift &OnEnd, const TextAction &OnError)
{
    const auto refuse = [OnError](const QString &reason) {
        if (OnError) OnError(reason);
    };
    DUVManager::S()->GetStock(
        key, UserData::UserPS(),
        [=](const DUVService::DUVStockedData &record) {
            if (!record.IsExists()) return refuse("No data!");
            // The record's poster is the player the gift is meant for.
            if (record.poster != UserData::UserID()) return refuse("It is NOT yours!");
            const auto gift = std::make_shared<DirectGiftStoredData>();
            // Covers the reading alone, so what OnEnd raises isn't reported as a refusal.
            try {
                *gift = Json::Read<DirectGiftStoredData>(record.body.toUtf8());
            } catch (const std::exception &failure) {
                return refuse(failure.what());
            }
            if (OnEnd) OnEnd(gift);
        },
        refuse);
}

bool DirectGiftService::ReceiveGift(DirectGiftStoredData &gift)
{
    const QString mark = "Gift-" + gift.OpenKey;
    if (UserData::HasStrKey(mark) || !UserData::CanTakeGift(*gift.Convert())) return false;
    UserData::TakeGiftContents(gift.Convert());
    // Set after the contents are taken: if taking them raises, the gift can still be received.
    UserData::SetStrKey(mark);
    return true;
}
