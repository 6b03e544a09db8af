/*
 * Tells what a player owns by joining the GUIDs stored for him with those that the data marks as
 * unlocked automatically. Has and All read the automatic ones from the data at each call and don't
 * store them.
 */
#include "backend/player/collectibles.h"

#include "backend/framework/account.h"
#include "backend/framework/area.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/collectible_type_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

bool Collectibles::Has(const std::string& guid) const {
  if (Engine::Contains(Owned, guid)) return true;
  const auto collectible = DataLink<CollectibleTypeData>(guid).GetNoWarning();
  return collectible && collectible->IsUnlockAutomatically;
}

std::vector<std::string> Collectibles::All() const {
  std::vector<std::string> all = Owned;
  for (const auto& [guid, collectible] : GetTable<CollectibleTypeData>()) {
    // An automatic one that he was also given is in the copy already, and would be listed twice
    // without this check.
    if (collectible->IsUnlockAutomatically && !Engine::Contains(Owned, guid)) all.push_back(guid);
  }
  return all;
}

void Collectibles::Add(const std::string& guid) {
  Owned.push_back(guid);
  std::erase(Discovered, guid);
}

const Area COLLECTIBLE_ANSWERS([](Answers& answers) {
  answers.OwnsCollectible = [](Account& player, const std::string& guid) {
    return player.Get<Collectibles>().Has(guid);
  };
});

}  // namespace Backend
