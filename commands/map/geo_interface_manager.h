// The commands around the map.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class GeoInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit GeoInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
