#pragma once

#include "engine/core/Promise.h"
#include "sdk/EventQueue.h"

#include <memory>
#include <string>
#include <vector>

class Background;
class Folder;

namespace sdk {

// The events in a file. A file that can't be read is set aside.
EventList ReadEvents(const Folder& folder, const std::string& name);

// The stash: a file with all events of the queue, so that they outlive the program. The thread that writes it
// also keeps their texts, so that a new event costs the game little, however many wait.
class EventLocalStorage {
public:
    EventLocalStorage(const Folder& folder, Background& background);

    Promise<EventList> LoadFromFile();  // before the first change
    void SaveToFile(std::vector<EventQueue::Change> changes);

private:
    struct File;

    Background& _background;
    std::shared_ptr<File> _file;
};

}  // namespace sdk
