// The player's emotes, badges, titles and skins.
#include "backend/player/collectibles.h"

#include <algorithm>

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "commands/account/collectible_commands.h"
#include "data/framework/link.h"
#include "data/records/resources/collectible_type_data.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// Gives null for a guid without a record. Tell passes over such a guid, while Known refuses the
// request for it.
Ptr<CollectibleTypeData> Find(const std::string& guid) {
  return DataLink<CollectibleTypeData>(guid).GetNoWarning();
}

// Turns guids into the maps that the client gets, in the order of the list. The result can be
// shorter than the list, so the two mustn't be matched by index.
CollectibleMaps Tell(const std::vector<std::string>& guids) {
  CollectibleMaps maps;
  for (const std::string& guid : guids) {
    const auto collectible = Find(guid);
    // The game may have had it once.
    if (!collectible) continue;
    maps.push_back(
        New<GameServerMap>(GameServerMap{{CollectibleParameters::COLLECTIBLE_ID, guid},
                                         {CollectibleParameters::COLLECTIBLE_TYPE, collectible->Type},
                                         {"ua", collectible->IsUnlockAutomatically},
                                         {"sp", collectible->SortingPriority},
                                         {"hfr", collectible->HideForRelease}}));
  }
  return maps;
}

void TellList(Session& session, const GetCollectiblesList_Request& request,
              GetCollectiblesList_Response& answer) {
  const Collectibles& collectibles = session.Player->Get<Collectibles>();
  // Both lists are copies, because the filter below erases from them. With references, asking
  // about one collectible would delete the others from the player.
  std::vector<std::string> owned = collectibles.All();
  std::vector<std::string> discovered = collectibles.Discovered;
  // An empty id asks for everything. Otherwise each list keeps just that guid, and is empty if the
  // player doesn't have it there.
  if (const std::string& only = request.CollectibleId; !only.empty()) {
    for (auto* const list : {&owned, &discovered})
      std::erase_if(*list, [&only](const std::string& guid) { return guid != only; });
  }
  answer.OwnedCollectibles = Tell(owned);
  answer.DiscoveredCollectibles = Tell(discovered);
}

// Checks them all before anything changes.
const std::vector<std::string>& Known(const std::vector<std::string>& guids) {
  // The same list is returned by reference, so callers can loop over Known(...) directly: it runs
  // once, before the first step of the loop. The list must outlive the loop, as the request's
  // does.
  if (guids.empty()) throw Refused(CommandResults::INVALID);
  if (!std::ranges::all_of(guids, [](const std::string& guid) { return bool(Find(guid)); }))
    throw Refused(CommandResults::DOES_NOT_EXIST);
  return guids;
}

// Any player may send this. Since each guid is added before the next is checked, one that stands
// twice in the request meets itself in Discovered and is refused.
void Discover(Session& session, const DiscoverCollectible_Request& request,
              DiscoverCollectible_Response& answer) {
  Collectibles& collectibles = session.Player->Get<Collectibles>();
  for (const std::string& guid : Known(request.CollectibleId)) {
    if (collectibles.Has(guid)) throw Refused(CommandResults::CREATURE_ALREADY_OWNED);
    if (Engine::Contains(collectibles.Discovered, guid))
      throw Refused(CommandResults::COLLECTIBLE_ALREADY_DISCOVERED);
    collectibles.Discovered.push_back(guid);
  }
  // Tells just the collectibles of this request, not all that the player has discovered.
  answer.DiscoveredCollectibles = Tell(request.CollectibleId);
}

void Unlock(Session& session, const UnlockCollectible_Request& request, UnlockCollectible_Response& answer) {
  RequireDeveloper(session);
  Collectibles& collectibles = session.Player->Get<Collectibles>();
  for (const std::string& guid : Known(request.CollectibleId)) {
    // Looked up for each guid just before it is added, so an earlier guid of the same request
    // counts as well.
    if (collectibles.Has(guid)) throw Refused(CommandResults::CREATURE_ALREADY_OWNED);
    collectibles.Add(guid);
  }
  answer.Collectibles = Tell(request.CollectibleId);
}

void Remove(Session& session, const RemoveCollectible_Request& request, RemoveCollectible_Response& answer) {
  RequireDeveloper(session);
  Collectibles& collectibles = session.Player->Get<Collectibles>();
  for (const std::string& guid : Known(request.CollectibleId)) {
    // std::erase takes out each entry with this guid and answers how many there were. Zero means
    // that it wasn't in Owned, and the request is refused; a guid named twice ends this way at its
    // second turn.
    if (std::erase(collectibles.Owned, guid) == 0) throw Refused(CommandResults::CREATURE_ALREADY_OWNED);
  }
  answer.Collectibles = Tell(request.CollectibleId);
}

}  // namespace

// The first two are for every player. Unlock and Remove begin with RequireDeveloper, and a new
// handler that is meant for developers has to do the same.
const Area COLLECTIBLES([](CommandTable& commands) {
  commands.Add<GetCollectiblesList_Request>(&TellList);
  commands.Add<DiscoverCollectible_Request>(&Discover);
  commands.Add<UnlockCollectible_Request>(&Unlock);
  commands.Add<RemoveCollectible_Request>(&Remove);
});

}  // namespace Backend
