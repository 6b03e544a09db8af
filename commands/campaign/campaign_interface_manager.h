// The campaign's commands. It also keeps what the end of a battle says of the player's progress.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class CampaignInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit CampaignInterfaceManager(const CommandServices& services);

 private:
  Engine::Listeners _battles;
};

}  // namespace Zal
