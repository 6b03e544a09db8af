#include "session/player/collectible_save.h"

#include <algorithm>

#include "events/collection_events.h"
#include "events/creature_sheet_events.h"

namespace Zal {

bool CollectibleSave::Has(const Collectibles& collectibles, const std::string& id) {
  return std::ranges::any_of(collectibles, [&](const Collectible& one) { return one->Id == id; });
}

CollectibleSave::Collectible CollectibleSave::GetCollectibleDataFrom(const std::string& id,
                                                                     const std::string& type) {
  const Collectible record = DataLink<CollectibleTypeData>(id).GetNoWarning();
  return record && record->Type == type ? record : nullptr;
}

// None for one that is there already, or that can't be added.
CollectibleSave::Collectible CollectibleSave::NewIn(const Collectibles& collectibles,
                                                    const Collectible& told) {
  if (Has(collectibles, told->Id) || told->HideForRelease) return nullptr;
  const Collectible record = GetCollectibleDataFrom(told->Id, told->Type);
  if (!record) LogWrapper::LogError("Could not initialize collectible with id: " + told->Id);
  return record;
}

void CollectibleSave::AddCollectibles(const Collectibles& collectibles) {
  for (const Collectible& told : collectibles) {
    const Collectible record = NewIn(_owned, told);
    if (!record) continue;
    _owned.push_back(record);
    std::erase_if(_discovered, [&](const Collectible& seen) { return seen->Id == record->Id; });
    EventDelegate::FireUnlockedCollectibleUpdated(record);
  }
}

void CollectibleSave::AddDiscovered(const Collectibles& collectibles) {
  for (const Collectible& told : collectibles) {
    if (const Collectible record = NewIn(_discovered, told)) _discovered.push_back(record);
  }
}

void CollectibleSave::RemoveCollectibles(const Collectibles& collectibles) {
  for (const Collectible& told : collectibles) {
    const auto place = std::ranges::find(_owned, told->Id, [](const Collectible& one) { return one->Id; });
    if (place == _owned.end()) continue;
    const Collectible removed = *place;
    _owned.erase(place);
    EventDelegate::FireUnlockedCollectibleUpdated(removed);
  }
}

}  // namespace Zal
