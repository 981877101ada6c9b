#include "app/GlobalStateMachine.h"

#include "engine/core/Needs.h"

template<>
Type Describe<app::GlobalStateMachine>() {
    return Class<app::GlobalStateMachine>("App.GlobalStateMachine").Needs<Scope>();
}
