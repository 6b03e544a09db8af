#include "core/setup/setup.h"

#include "social/leaderboards/open_leaderboard.h"
#include "social/leaderboards/screens/popup_leaderboard.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup LEADERBOARD_SCREENS([](Engine::World& world) {
  for (const auto id :
       {LeaderboardPopups::SEASON, LeaderboardPopups::TOURNAMENT, LeaderboardPopups::CHAMPIONSHIP})
    DefineScreenPopup<PopupLeaderboard>(world, id);
});

}  // namespace Zal
