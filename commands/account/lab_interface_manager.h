// The commands around what the player has: his account, creatures, teams, collectibles and mails.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class LabInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit LabInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
