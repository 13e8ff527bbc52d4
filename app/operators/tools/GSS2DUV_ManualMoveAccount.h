#pragma once
#include "ToolWork.h"

// Restores one player by hand: the account, its save, and a backup code that leads to them.
class GSS2DUV_ManualMoveAccount : public ToolWork {
public:
    QString UserID, UserPS, SaveData;
    int PlaySec = 0;
    QString BKCode;                                // made by its step; stays until the reset
    std::function<bool(const QString &)> Confirm;  // asks the operator

    void SetData(const QString &id, const QString &ps, const QString &save, int sec);
    void _DoMakeAccount(bool useConfirm);
    void _DoMakeBlankSave(bool useConfirm);
    void _DoPublishBKCode(bool useConfirm);
    void _DoAll();  // without questions
    void _DoReset();
    void _DoOpenUnzip();  // the folder or page of the operators' unpacking tool

private:
    bool Require(bool holds, const QString &otherwise);
    bool HasAccount();
    void Step(bool useConfirm, const QString &question, const std::function<void()> &send);
    Replies Told(const QString &success, const QString &failure);
};

// Has no fields and no steps.
class GSS2DUV_ManualMoveAccount2 {};
