// The commands of what stands on the map.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class MapObjectInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit MapObjectInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
