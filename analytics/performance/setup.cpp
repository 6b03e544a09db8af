#include "core/setup/setup.h"

#include "analytics/performance/performance_monitor.h"
#include "core/setup/definitions.h"

namespace Zal {

const Setup PERFORMANCE([](Engine::World& world) { DefineManager<PerformanceMonitor>(world); });

}  // namespace Zal
