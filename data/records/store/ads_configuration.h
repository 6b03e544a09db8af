// The places in the game where players watch an advertisement for a reward.
#pragma once
#include "data/records/record.h"

namespace Zal {

// Who supplies the advertisements. Nobody reads it.
enum class AdPlatformKind { NONE, Tapjoy, IronSource, EngineAds, FacebookAds, AdMob, MockAds, INVALID };

// The places themselves, by the ids of their records.
struct AdPlacementName {
  static constexpr const char* FREE_DARTS = "FreeDartPlacement";
  static constexpr const char* FREE_INCUBATOR = "FreeIncubatorPlacement";
  static constexpr const char* MAIL = "MailPlacement";
  static constexpr const char* EXPEDITION_DRONE = "ExpeditionDronePlacement";
  static constexpr const char* BATTLE_INCUBATOR = "IncubatorPlacement";
  static constexpr const char* SUPPLY_DROP = "SupplyDropPlacement";
  static constexpr const char* OFFERWALL = "OfferwallPlacement";
};

struct AdPlacementData : Record {
  static constexpr int32_t ANDROID_PLATFORM = 11;
  // What one takes off a time that the player waits for. While no more is left, it ends the wait.
  static constexpr int64_t SECONDS_SPARED = 900;

  AdPlatformKind AdKind = AdPlatformKind::IronSource;
  int32_t Platform = ANDROID_PLATFORM;  // the device's, by the number that the backend has for it
  std::string Id;
  std::string AnalyticsContext;
  std::string RewardName;
  int32_t RewardAmount = 0;
  int32_t DailyLimit = 0;               // of views
  bool ForceUseInventoryLimit = false;  // for the resources that come as rewards
  bool Enabled = true;

  void Describe(Fields& fields) override;
};

struct AdsConfiguration : Record {
  std::vector<Ptr<AdPlacementData>> AdsPlacements;

  // The first placement of this name for a device's platform, or none.
  Ptr<AdPlacementData> Find(std::string_view id, int32_t platform) const;

  void Describe(Fields& fields) override;
};
using AdsConfigurationWrapper = AuthoredObjectWrapper<AdsConfiguration>;

}  // namespace Zal
