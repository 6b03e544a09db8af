#include "backend/player/battle_pass_season.h"

#include "backend/framework/live_events.h"
#include "backend/player/status.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/battle_pass_event.h"
#include "data/records/features/unlockable_data.h"

namespace Backend {

using namespace Zal;

Ptr<BattlePassEvent> RunningSeason(World& world) {
  const auto seasons = EventsNow<BattlePassEvent>(world);
  return seasons.empty() ? nullptr : seasons.front();
}

std::string SeasonThatGainsPoints(Account& player) {
  const auto unlocking = GetConfiguration<UnlockableConfiguration>();
  const int32_t level = unlocking ? unlocking->GetUnlockableRequiredLevel(Unlockable::BattlePass) : 0;
  if (player.Get<Status>().Level < level) return "";
  const auto season = RunningSeason(player.World);
  return season && !season->IsOver() ? season->TrackingId : "";
}

}  // namespace Backend
