#include "core/setup/setup.h"

#include "content/audio/interface_sounds.h"
#include "core/setup/definitions.h"

namespace Zal {

const Setup AUDIO([](Engine::World& world) { DefineManager<InterfaceSounds>(world); });

}  // namespace Zal
