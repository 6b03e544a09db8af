#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "ui/widgets/toaster.h"

namespace Zal {

const Setup WIDGETS([](Engine::World& world) { DefineManager<ToasterNotificationCenter>(world); });

}  // namespace Zal
