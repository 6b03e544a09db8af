// The commands of battle incubators. It also keeps what the end of a battle says of the incubator of the day.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class IncubatorInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit IncubatorInterfaceManager(const CommandServices& services);

 private:
  Engine::Listeners _battles;
};

}  // namespace Zal
