// What players show in their public profile: a badge, and a title under their name. Players choose among
// those that they have earned, and the legacy icons, which are everybody's.
#pragma once
#include "data/records/resources/collectible_type_data.h"

namespace Zal {

enum class CollectOrigin { NA, Achievement, Event };

// One way to get a badge.
struct CollectibleUnlockOrigin : Record {
  Zal::CollectOrigin CollectOrigin = Zal::CollectOrigin::NA;
  Orvex::Dictionary<std::string, std::string> CollectOriginContent;  // which one: {"achievement": its GUID}

  void Describe(Fields& fields) override;
};

enum class PlayerBadgeCategory { Map, Collection, Battle, Social, General };
EnumerationNames NamesOf(PlayerBadgeCategory);

struct PlayerBadgeData : CollectibleTypeData {
  static constexpr std::string_view LegacyIconSuffix = "Legacy";

  std::vector<Ptr<CollectibleUnlockOrigin>> UnlockOrigins;
  Zal::PlayerBadgeCategory PlayerBadgeCategory = Zal::PlayerBadgeCategory::General;
  ImageLink Sprite;
  int32_t IconIndex = 0;  // by which the player's choice is saved
  bool IsLegacyIcon = false;

  PlayerBadgeData() { Type = GetCollectibleType(); }
  static std::string_view GetCollectibleType() { return CollectibleParameters::CollectibleTypeBadge; }

  std::string GetDevName() const override;
  std::string GetTrackingCollectibleType() const override { return "Badge"; }
  std::string GetBadgeNameForTracking() const;
  std::optional<AssetIdentifier> GetRewardIconAssetId() const override { return Sprite.GetNoWarning(); }
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override { return Sprite.GetNoWarning(); }

  void Describe(Fields& fields) override;
};
using PlayerBadgeDataWrapper = AuthoredObjectWrapper<PlayerBadgeData>;

struct PlayerTitleData : CollectibleTypeData {
  std::string Loc;         // the localisation key of its text
  int32_t TitleIndex = 0;  // by which the player's choice is saved
  ImageLink Sprite;

  PlayerTitleData() { Type = GetCollectibleType(); }
  static std::string_view GetCollectibleType() { return CollectibleParameters::CollectibleTypeTitle; }

  std::string GetDevName() const override;
  std::string GetTrackingCollectibleType() const override { return "Title"; }
  std::string GetTitleNameForTracking() const;
  std::optional<AssetIdentifier> GetRewardIconAssetId() const override { return Sprite.GetNoWarning(); }
  std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const override { return Sprite.GetNoWarning(); }

  void Describe(Fields& fields) override;
};
using PlayerTitleDataWrapper = AuthoredObjectWrapper<PlayerTitleData>;

}  // namespace Zal
