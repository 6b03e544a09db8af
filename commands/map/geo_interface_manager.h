// The commands of a game with the drone.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class GeoInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit GeoInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
