// The commands of battles. To every command that EventDelegate::OnExecuteCommand raises, whoever owns it, it adds what the
// running match knows: its accounts, its loop and its frame.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

class BattleInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit BattleInterfaceManager(const CommandServices& services);

 protected:
  void BuildCommandParameters(Parameters& parameters) override;

 private:
  Engine::Listeners _match;
};

}  // namespace Zal
