#include "commands/framework/ask.h"

#include "commands/framework/interface_manager.h"
#include "engine/core/log.h"

namespace Zal {

Engine::Task<Ptr<SfcResponse>> AskServer(Ptr<OrvexNet::SfcRequest> request) {
  if (auto* const manager = AbstractInterfaceManager::FindInterfaceForCommand(request->Id()))
    return manager->Ask(request);
  if (AbstractInterfaceManager::AreThere())
    Engine::LogMistake("ZAL.Commands", "Nobody defines the command " + request->Id() + ".");
  return Engine::Task<Ptr<SfcResponse>>::Done(nullptr);
}

}  // namespace Zal
