#include "engine/stage/Ref.h"

#include <vector>

namespace {

struct Slots {
    std::vector<std::uint32_t> generations{0};
    std::vector<std::uint32_t> free;
};

Slots& AllSlots() {
    static Slots slots;
    return slots;
}

}  // namespace

Tracked::Tracked() {
    Slots& slots = AllSlots();
    if (slots.free.empty()) {
        slots.free.push_back(static_cast<std::uint32_t>(slots.generations.size()));
        slots.generations.push_back(0);
    }
    _handle.slot = slots.free.back();
    slots.free.pop_back();
    _handle.generation = ++slots.generations[_handle.slot];
}

Tracked::~Tracked() {
    Forget();
    AllSlots().free.push_back(_handle.slot);
}

void Tracked::Forget() {
    std::uint32_t& generation = AllSlots().generations[_handle.slot];
    if (generation == _handle.generation) {
        ++generation;
    }
}

bool Tracked::Alive(Handle handle) {
    return handle.slot != 0 && AllSlots().generations[handle.slot] == handle.generation;
}
