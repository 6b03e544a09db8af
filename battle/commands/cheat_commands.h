// The client's end of the developers' commands in battles (commands/battle/cheat_messages.h). The game itself doesn't have
// them: a developers' menu brings them along with DefineCommands<BattleCheatInterfaceManager>(world).
#pragma once
#include "commands/battle/cheat_messages.h"
#include "commands/framework/interface_manager.h"
#include "core/params/parameter_key.h"

namespace Zal {

namespace BattleCheatParameters {
constexpr Key<std::map<int32_t, int32_t>> COMBAT_MULTIPLIERS = "mul";
constexpr Key<CheatEndMatchCondition> CHEAT_ENDMATCH_CONDITION = "cemc";
constexpr Key<std::vector<Ptr<ActionChoiceData>>> CHEAT_ABILITIES = "ca";
constexpr Key<int64_t> CHEAT_OVERRIDE_LENGTH_ACTION_CHOICE = "coapl";
constexpr Key<std::vector<TeamDecks>> TEAM_CHEAT_DECK = "teamcheatdeck";
constexpr Key<CheatSpeedTieMode> SPEED_TIE_MODE = "stmode";
}  // namespace BattleCheatParameters

class BattleCheatInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit BattleCheatInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
