#include "commands/news/glimra_interface_manager.h"

#include "commands/news/news_commands.h"

namespace Zal {

GlimraInterfaceManager::GlimraInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<AddReadEvent_Dispatcher>();
  AddCommand<UpdateSeenNewsTimestamp_Dispatcher>();
}

}  // namespace Zal
