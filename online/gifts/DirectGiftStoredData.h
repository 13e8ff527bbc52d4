#pragma once
#include "GiftData.h"
#include <memory>

// A gift that operators prepared for one player, as the service keeps it.
struct DirectGiftStoredData {
    QString OpenKey;  // received once
    QString Category, Content, Memo;
    RECORD

    std::shared_ptr<GiftData> Convert();  // the same at every call

private:
    std::shared_ptr<GiftData> _convert;
};
