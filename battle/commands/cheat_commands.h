// The client's end of the developers' commands in battles (commands/battle/cheat_messages.h). The game itself doesn't have
// them: a developers' menu brings them along with DefineCommands<BattleCheatInterfaceManager>(world).
#pragma once
#include "commands/battle/cheat_messages.h"
#include "commands/framework/interface_manager.h"

namespace Zal {

namespace BattleCheatParameters {
constexpr std::string_view COMBAT_MULTIPLIERS = "mul";         // std::map<int32_t, int32_t>
constexpr std::string_view CHEAT_ENDMATCH_CONDITION = "cemc";  // CheatEndMatchCondition
constexpr std::string_view CHEAT_ABILITIES = "ca";             // std::vector<Ptr<ActionChoiceData>>
constexpr std::string_view CHEAT_OVERRIDE_LENGTH_ACTION_CHOICE = "coapl";  // int64_t
constexpr std::string_view TEAM_CHEAT_DECK = "teamcheatdeck";              // std::vector<TeamDecks>
constexpr std::string_view SPEED_TIE_MODE = "stmode";                      // CheatSpeedTieMode
}  // namespace BattleCheatParameters

class BattleCheatInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit BattleCheatInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
