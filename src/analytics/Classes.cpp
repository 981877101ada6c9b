#include "analytics/Classes.h"

#include "engine/core/Type.h"

namespace analytics {

class AnalyticsController;
class AnalyticsManager;
class AnalyticsReporterAppAnalytics;
class AnalyticsReporterAttribution;
class AnalyticsReporterMarlune;
class AnalyticsTimerService;

}  // namespace analytics

TypeList analytics::Classes() {
    return TypeList()
        .Add<AnalyticsTimerService, AnalyticsController, AnalyticsManager>()
        .Add<AnalyticsReporterAttribution, AnalyticsReporterAppAnalytics, AnalyticsReporterMarlune>();
}
