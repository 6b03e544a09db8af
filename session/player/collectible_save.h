// The collectibles that the player owns, and those that he has only seen: emotes, badges, titles and skins.
// The server's lists and collected rewards fill it. Main thread only.
#pragma once
#include <vector>

#include "data/records/resources/collectible_type_data.h"

namespace Zal {

class CollectibleSave {
 public:
  using Collectible = Ptr<CollectibleTypeData>;
  using Collectibles = std::vector<Collectible>;

  // The game's records, in the order in which they were added.
  const Collectibles& OwnedCollectibles() const { return _owned; }
  const Collectibles& DiscoveredCollectibles() const { return _discovered; }

  // Before the server's lists are taken over.
  void Init() { _owned.clear(), _discovered.clear(); }
  // By the collectible's id and type. Those that the game doesn't know, or that the server's lists call unreleased, are
  // left out.
  void AddCollectibles(const Collectibles& collectibles);
  void AddDiscovered(const Collectibles& collectibles);
  void RemoveCollectibles(const Collectibles& collectibles);

  bool IsCollectibleOwned(const std::string& id) const { return Has(_owned, id); }
  bool IsUnseenEmote(const std::string& id) const { return !Has(_owned, id) && !Has(_discovered, id); }

  // The record for an id and a type, such as CollectibleParameters::CollectibleTypeBadge; or none.
  static Collectible GetCollectibleDataFrom(const std::string& id, const std::string& type);

 private:
  static bool Has(const Collectibles& collectibles, const std::string& id);
  static Collectible NewIn(const Collectibles& collectibles, const Collectible& told);

  Collectibles _owned, _discovered;
};

}  // namespace Zal
