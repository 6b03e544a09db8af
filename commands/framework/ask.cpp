#include "commands/framework/ask.h"

#include "commands/framework/interface_manager.h"
#include "engine/core/log.h"

namespace Zal {

Engine::Task<Ptr<SfcResponse>> AskServer(Ptr<OrvexNet::SfcRequest> request) {
  if (NetworkBaseCommand* const command = AbstractInterfaceManager::FindCommand(request->Id()))
    return command->Ask(request);
  Engine::LogMistake("ZAL.Commands", "Nobody defines the command " + request->Id() + ".");
  return Engine::Task<Ptr<SfcResponse>>::Done(nullptr);
}

}  // namespace Zal
