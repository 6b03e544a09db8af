#include "core/setup/setup.h"

#include "commands/news/glimra_interface_manager.h"

namespace Zal {

const Setup NEWS_COMMANDS([](Engine::World& world) { DefineCommands<GlimraInterfaceManager>(world); });

}  // namespace Zal
