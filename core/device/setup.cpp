#include "core/setup/setup.h"

#include "core/device/vibration_manager.h"
#include "core/setup/definitions.h"

namespace Zal {

const Setup DEVICE([](Engine::World& world) { DefineManager<VibrationManager>(world); });

}  // namespace Zal
