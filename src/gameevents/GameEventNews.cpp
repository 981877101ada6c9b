#include "gameevents/GameEventNews.h"

#include "engine/core/Type.h"

template<>
Type Describe<gameevents::GameEventNews>() {
    return Class<gameevents::GameEventNews>("GameEvents.GameEventNews");
}
