#include "events/EventNews.h"

#include "engine/core/Type.h"

template<>
Type Describe<events::EventNews>() {
    return Class<events::EventNews>("Events.EventNews");
}
