#pragma once
#include <QString>

class ExMasterData;
struct StoredJailData;

// What the corpse's dialog asks of the profile in order to copy one.
class ITownJailActionRepository {
public:
    virtual ~ITownJailActionRepository() = default;

    virtual bool CanAddJail() const = 0;
    virtual int NumPossCosumeItemForCopy() = 0;
    virtual QString CanCopyJail() = 0;  // empty when it can, else why not: "NoConsume", "JailMax"
    virtual void CopyJail(const StoredJailData &target) = 0;
    virtual const ExMasterData *GetConsumeItemForCopy() = 0;  // a "freecurrency" row
};
