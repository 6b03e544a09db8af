// The commands around live events and their news.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class GlimraInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit GlimraInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
