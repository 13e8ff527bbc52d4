#pragma once
#include "Json.h"

// One reward in the gift box.
struct GiftData {
    QString openkey;
    QString category;  // a kind of reward, or the ID of a season or free currency
    QString content;   // the amount as text, or the ID of the row given
    QString memo;
    RECORD

    QString GiftIcon() const;
    QString GiftName() const;
};
