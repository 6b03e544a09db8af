#include "map/world/objects/interaction_cap.h"

#include "commands/map/supply_drop_messages.h"
#include "core/util/localize.h"
#include "features/live_events/map/point_of_interest_event_manager.h"
#include "map/world/objects/map_object_location.h"
#include "session/player/player_save.h"

namespace Zal {

bool InteractionCap::CheckCapReached() const {
  const auto location = FindSibling<MapObjectLocation>();
  const std::string eventId = location ? location->EventId : "";
  const int32_t amount =
      eventId.empty() ? 0 : PlayerSave::Instance().Get<MapObjectSave>().InteractionsWith(eventId);
  if (amount < Cap) return false;
  // For this player, the event is over.
  if (PointOfInterestEventManager::IsValid())
    PointOfInterestEventManager::Instance().EventInteractionCapReached(eventId);
  return true;
}

std::string LocalizedName::Text() const { return LocalizationId.empty() ? "" : Localize(LocalizationId); }

}  // namespace Zal
