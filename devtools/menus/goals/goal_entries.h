// What the menus of several kinds of goals have in common.
#pragma once
#include "commands/missions/goal_adjustment.h"
#include "data/records/features/requirement_data.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/debug_menu.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

// How far the player is with one goal. change gets a GoalAdjustment, or none and the new amount.
void ListProgress(DebugMenu& menu, const RequirementData& asked, const OrvexNet::GameServerMap& progress,
                  const std::function<void(const std::string& adjustment, int64_t amount)>& change);

// The states of missions and achievements have the same values.
template <class State>
std::string TextOfState(State state) {
  constexpr const char* NAMES[] = {"Invalid", "In progress", "Ready to collect", "Complete"};
  return NAMES[size_t(state)];
}

}  // namespace Zal
