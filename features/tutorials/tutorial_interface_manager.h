// The commands around tutorials.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class TutorialInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit TutorialInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
