#pragma once
#include <QString>

class ExMasterData;
struct StoredJailData;

// What the corpse's dialog asks of the profile in order to copy one.
class ITownJailActionRepository {
public:
    virtual ~ITownJailActionRepository() = default;

    // Hooks for actions that the dialog carries out itself.
    virtual void DoCombine(StoredJailData &target, const StoredJailData &material) = 0;
    virtual void DoIntoJail(StoredJailData &target) = 0;
    virtual void DoAbandon(StoredJailData &target) = 0;
    virtual void DoPurchase(StoredJailData &target) = 0;
    virtual void DoToggleLocked(StoredJailData &target) = 0;
    virtual void DoRename(StoredJailData &target, const QString &name) = 0;

    virtual bool CanAddJail() const = 0;
    virtual int NumPossCosumeItemForCopy() = 0;
    virtual QString CanCopyJail() = 0;  // empty when it can, else why not: "NoConsume", "JailMax"
    virtual void CopyJail(const StoredJailData &target) = 0;
    virtual const ExMasterData *GetConsumeItemForCopy() = 0;  // a "freecurrency" row
};
