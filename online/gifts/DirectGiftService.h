#pragma once
#include "DirectGiftStoredData.h"
#include <functional>

// Gifts by code: the code names a record of the service that is addressed to this very player.
class DirectGiftService {
public:
    using Gift = std::shared_ptr<DirectGiftStoredData>;
    using OnGift = std::function<void(const Gift &)>;
    using TextAction = std::function<void(const QString &)>;

    static void GetGiftData(const QString &key, const OnGift &OnEnd, const TextAction &OnError = {});
    static bool ReceiveGift(DirectGiftStoredData &gift);  // no for one that was received before or can't be given
};
