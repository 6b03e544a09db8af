#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "platform/kit/common_service_starter.h"

namespace Zal {

const Setup KIT([](Engine::World& world) { DefineManager<CommonServiceStarter>(world); });

}  // namespace Zal
