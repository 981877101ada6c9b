#include "economy/SessionDataStorage.h"

#include "engine/core/Needs.h"

template<>
Type Describe<economy::SessionDataStorage>() {
    return Class<economy::SessionDataStorage>("Economy.SessionDataStorage");
}
