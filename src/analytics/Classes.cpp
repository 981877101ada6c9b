#include "analytics/Classes.h"

#include "engine/core/Type.h"

namespace analytics {

class AnalyticsController;
class AnalyticsManager;
class AnalyticsTimerService;

}  // namespace analytics

TypeList analytics::Classes() {
    return TypeList().Add<AnalyticsTimerService, AnalyticsController, AnalyticsManager>();
}
