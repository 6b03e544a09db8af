// The commands around the player's account and his creatures.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class LabInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit LabInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
