#include "tutorial/BlackoutScreenView.h"

#include "engine/core/Type.h"

template<>
Type Describe<tutorial::BlackoutScreenView>() {
    return Class<tutorial::BlackoutScreenView>("Tutorial.BlackoutScreenView");
}
