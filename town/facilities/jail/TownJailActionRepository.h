#pragma once
#include "ITownJailActionRepository.h"

// Copies corpses in the player's profile. A copy is badly injured and unprotected, and is saved at once.
class TownJailActionRepository : public ITownJailActionRepository {
public:
    void DoCombine(StoredJailData &, const StoredJailData &) override {}
    void DoIntoJail(StoredJailData &) override {}
    void DoAbandon(StoredJailData &) override {}
    void DoPurchase(StoredJailData &) override {}
    void DoToggleLocked(StoredJailData &) override {}
    void DoRename(StoredJailData &, const QString &) override {}

    bool CanAddJail() const override;
    int NumPossCosumeItemForCopy() override;
    QString CanCopyJail() override;
    void CopyJail(const StoredJailData &target) override;
    const ExMasterData *GetConsumeItemForCopy() override;

private:
    const ExMasterData *_GetConsumeItemForCopy = nullptr;
};
