// The commands of battles. To every command, whoever owns it, it adds what the running match knows: its accounts, its
// loop, its frame, and the number of the acting account's next choice.
#pragma once
#include <map>

#include "commands/framework/interface_manager.h"

namespace Zal {

class BattleInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit BattleInterfaceManager(const CommandServices& services);

 protected:
  void BuildCommandParameters(Parameters& parameters) override;

 private:
  std::map<int64_t, uint32_t> _sequenceIds;  // by account
  Engine::Listeners _match;
};

}  // namespace Zal
