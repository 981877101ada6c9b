#pragma once

#include "engine/stage/Views.h"

class Assets;
class Folder;

namespace scene {

// A view with its parameters, which the game's data names by an address such as `cow_farm@winter`. The
// addresses stand in `views/prefabs.txt`.
struct Prefab {
    std::string view;
    Views::Parameters parameters;

    Object& Instantiate(Views& views, Object& parent) const {
        return views.Instantiate(view, parent, parameters);
    }
};

void RegisterPrefabs(Assets& assets, const Folder& folder);

}  // namespace scene
