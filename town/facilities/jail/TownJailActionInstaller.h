#pragma once
#include "TownJailActionRepository.h"
#include <memory>

// The corpse dialogs of a scene share one repository. It goes with the last of them, and so does the row that it keeps.
class TownJailActionInstaller {
public:
    static std::shared_ptr<ITownJailActionRepository> Repository()
    {
        static std::weak_ptr<ITownJailActionRepository> shared;
        auto repository = shared.lock();
        if (!repository) shared = repository = std::make_shared<TownJailActionRepository>();
        return repository;
    }
};
