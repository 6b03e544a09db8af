#include "map/world/objects/interaction_cap.h"

#include "core/util/localize.h"
#include "map/commands/supply_drops.h"
#include "map/world/objects/map_object_location.h"
#include "session/player/player_save.h"

namespace Zal {

bool InteractionCap::CheckCapReached() const {
  const auto location = FindSibling<MapObjectLocation>();
  const std::string eventId = location ? location->EventId : "";
  const int32_t amount =
      eventId.empty() ? 0 : PlayerSave::Instance().Get<MapObjectSave>().InteractionsWith(eventId);
  return amount >= Cap;
}

std::string LocalizedName::Text() const { return LocalizationId.empty() ? "" : Localize(LocalizationId); }

}  // namespace Zal
