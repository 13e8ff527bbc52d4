#pragma once
#include "Json.h"

enum class NoticeType { DIALOG = 0, CONFIRM = 1, PREFAB = 2, RAW_PREFAB = 3 };

// A notice that belongs to a screen.
struct ScreenNoticeConfigData {
    QString ID;        // also remembers on the device that it was shown
    QString DispName;  // for its authors
    QString ScreenKey;
    bool IsOnceOnly = false;  // once on this device
    NoticeType ThisType = NoticeType::DIALOG;
    QString Title;
    QString Body;              // key of a text; for the last two types name of a document or an object template
    QString BtnOK, BtnCancel;  // keys of texts
    RECORD

    bool IsConfirm() const { return ThisType == NoticeType::CONFIRM; }
    bool IsUseTitle() const { return ThisType != NoticeType::PREFAB && ThisType != NoticeType::RAW_PREFAB; }
};
