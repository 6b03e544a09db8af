// The pages of the menu about friends, alliances, older achievements and recruits.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Zal {

struct SocialMenuState {
  void (*Page)(DebugMenu&, SocialMenuState&) = nullptr;
  int64_t Points = 0;   // for the alliance
  std::string Account;  // with whom to make a pair
  DebugMenu::TableState Achievements;
  int32_t Banners = 0;  // shown so far
};

void ListAlliance(DebugMenu& menu, SocialMenuState& state);
void ListFriends(DebugMenu& menu, SocialMenuState& state);
void ListAchievements(DebugMenu& menu, SocialMenuState& state);
void ListRecruits(DebugMenu& menu, SocialMenuState& state);

// The best of the season, without the player: whoever shall fill a list is somebody real.
std::vector<int64_t> BestPlayers();

}  // namespace Zal
