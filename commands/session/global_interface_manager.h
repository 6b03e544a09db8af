// The commands that belong to no single feature, chiefly those of the session's start.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class GlobalInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit GlobalInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
