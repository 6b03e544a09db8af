// A collectible can be owned once: an emote, a badge, a title or a creature skin. The kinds derive from this
// record, and the server's lists of collectibles are read into it.
#pragma once
#include "data/records/resources/icon_source.h"
#include "data/records/resources/reward_data.h"

namespace Zal {

// The keys by which data and server tell the kinds apart and name the player's collectibles.
struct CollectibleParameters {
  static constexpr std::string_view CollectibleTypeSkin = "skn";
  static constexpr std::string_view CollectibleTypeEmote = "emt";
  static constexpr std::string_view CollectibleTypeBadge = "bdg";
  static constexpr std::string_view CollectibleTypeTitle = "ttl";
  static constexpr std::string_view COLLECTIBLE_LIST = "cll";
  static constexpr std::string_view COLLECTIBLE_DISCOVERED_LIST = "cldvl";
  static constexpr std::string_view COLLECTIBLE_TYPE = "clbt";
  static constexpr std::string_view COLLECTIBLE_ID = "clid";
};

struct CollectibleTypeData : Record, IIconAssetIdPath {
  std::string Id;    // its record's GUID
  std::string Type;  // one of the keys above
  bool IsUnlockAutomatically = false;
  int32_t SortingPriority = 0;  // emotes with a smaller one are shown first
  bool HideForRelease = false;  // not in the game yet
  std::string DevName;
  Ptr<RewardItem> AlternateReward;  // for players who own the collectible already

  virtual std::string GetDevName() const { return DevName; }
  virtual std::string GetTrackingCollectibleType() const { return "na"; }
  virtual std::string GetTrackingCollectibleCategory() const { return "na"; }

  void Describe(Fields& fields) override;
};

}  // namespace Zal
