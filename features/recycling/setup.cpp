#include "core/setup/setup.h"

#include "features/recycling/recycling_commands.h"

namespace Zal {

const Setup RECYCLING([](Engine::World& world) { DefineCommands<RecyclingInterfaceManager>(world); });

}  // namespace Zal
