#pragma once

#include "engine/core/Promise.h"

#include <memory>

namespace definitions {
struct InAppModel;
}

namespace economy {

// What the economy wants of those who save the profile.
class ISaver {
public:
    virtual void Save(bool needsNotify) = 0;  // the server hears of it, too, if it needs to
    // Leaves what is saved of the town as it was.
    virtual void SaveWithoutTown(bool needsNotify) = 0;
    // Saves that are asked for while somebody keeps this follow as one when he lets go of it.
    virtual std::shared_ptr<void> HoldSaves() = 0;
    // True when all that the player has now is in the file.
    virtual Promise<bool> SaveAll() = 0;
    virtual void RegisterInApp(const definitions::InAppModel& product) = 0;  // that was paid for

protected:
    ~ISaver() = default;
};

}  // namespace economy
