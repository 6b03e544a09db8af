// The commands of raid lobbies.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class LobbyInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit LobbyInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
