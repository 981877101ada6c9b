#pragma once

#include "economy/ISaver.h"
#include "engine/core/Promise.h"

#include <memory>

namespace definitions {
struct InAppModel;
}

namespace economy {

// What finance wants of those who save the profile.
class IFinanceSaver : public ISaver {
public:
    // Leaves what is saved of the town as it was.
    virtual void SaveWithoutTown(bool needsNotify) = 0;

    // Saves that are asked for while somebody keeps this follow as one when he lets go of it.
    virtual std::shared_ptr<void> HoldSaves() = 0;

    // True when all that the player has now is in the file.
    virtual Promise<bool> SaveAll() = 0;

    virtual void RegisterInApp(const definitions::InAppModel& product) = 0;  // that was paid for

protected:
    ~IFinanceSaver() = default;
};

}  // namespace economy
