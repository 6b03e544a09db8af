// Knows which parts of the game the server has switched off. Until it has said so, none.
//
//   if (KillSwitchManager::Instance().GetConfig().GenericDna) ...  // it is off
#pragma once
#include "commands/session/kill_switch.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class KillSwitchManager : public ComponentSingleton<KillSwitchManager> {
 public:
  const KillSwitchConfig& GetConfig() const { return _killSwitchConfig; }

 private:
  void OnEnabled() override;

  KillSwitchConfig _killSwitchConfig;
};

}  // namespace Zal
