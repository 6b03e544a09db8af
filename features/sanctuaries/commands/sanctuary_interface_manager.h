// The commands of sanctuaries, but for those that wait for the version check.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class SanctuaryInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit SanctuaryInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
