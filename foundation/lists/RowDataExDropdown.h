#pragma once
#include "RowDataBase.h"

// A choice of the pick-one dialog. Parts whose text is empty don't show.
struct RowDataExDropdown : RowDataBase {
    QString InnerKey;  // what the caller gets
    QString HelpBody;  // opened by a button of its own
    QString IconName, ImageName;
    QString FilterText;
    QString Body;
    QString BtnBody;                                 // with a button only that is pressed, not the row
    std::function<void(const QString &)> OnLongTag;  // the row is held down; gets InnerKey
};
