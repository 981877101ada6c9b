#include "app/GlobalStateMachine.h"

#include "engine/core/Scope.h"

template<>
Type Describe<app::GlobalStateMachine>() {
    return Class<app::GlobalStateMachine>("App.GlobalStateMachine").Needs<Scope>();
}
