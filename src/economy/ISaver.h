#pragma once

#include "engine/core/Promise.h"

#include <memory>

namespace definitions {
struct InAppModel;
}

namespace economy {

// What the economy needs from the class that saves the profile.
class ISaver {
public:
    virtual void Save(bool needsNotify) = 0;  // needsNotify: the server is told, too
    // Keeps the town as it was last saved.
    virtual void SaveWithoutTown(bool needsNotify) = 0;
    // While the returned object is held, saves are put off. Releasing it does them all as one.
    virtual std::shared_ptr<void> HoldSaves() = 0;
    // True when everything that the player has now is in the file.
    virtual Promise<bool> SaveAll() = 0;
    virtual void RegisterInApp(const definitions::InAppModel& product) = 0;  // that was paid for

protected:
    ~ISaver() = default;
};

}  // namespace economy
