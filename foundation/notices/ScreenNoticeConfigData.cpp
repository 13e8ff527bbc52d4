/*
 * Names the fields of a notice for reading it from JSON.
 */
#include "ScreenNoticeConfigData.h"

DESCRIBE(ScreenNoticeConfigData, FIELDS(ID, DispName, ScreenKey, IsOnceOnly, ThisType, Title, Body, BtnOK, BtnCancel))
