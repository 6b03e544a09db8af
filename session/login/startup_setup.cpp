#include "core/setup/definitions.h"
#include "core/setup/setup.h"
#include "session/login/predownload_tracker.h"

namespace Zal {

const Setup START_UP([](Engine::World& world) { DefineManager<PredownloadTracker>(world); });

}  // namespace Zal
