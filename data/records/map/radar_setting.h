// The rules of the map: how far the player sees and reaches, where creatures and sanctuaries stand, how raid
// lobbies work. Distances are in metres, angles in degrees.
#pragma once
#include "base/values/dictionary.h"
#include "base/values/units_of_time.h"
#include "data/records/record.h"

namespace Zal {

// At what range creatures of a kind are shown on the map.
struct RadarRangeData : Record {
  float RangeVisibleActivationRange = 30;
  float VisibleDeactivationRangeOffset = 20;  // they are hidden again only so much farther away

  // Squared, as distances on the map are compared.
  static float GetRangeSq(float range) { return range * range; }
  float GetRangeVisibilityActivationSq() const { return GetRangeSq(RangeVisibleActivationRange); }
  float GetRangeVisibilityDeactivationSq() const {
    return GetRangeSq(RangeVisibleActivationRange + VisibleDeactivationRangeOffset);
  }

  void Describe(Fields& fields) override;
};
using RadarRangeWrapper = AuthoredObjectWrapper<RadarRangeData>;

struct RarityRadarRange : Record {
  DataLink<RarityStaticData> Rarity;
  DataLink<RadarRangeData> ShortRange;
  DataLink<RadarRangeData> LongRange;
  DataLink<RadarRangeData> RaidRange;

  void Describe(Fields& fields) override;
};

// How points are sorted.
enum class LocationSorting { AsIs, Shuffle, ByDistanceToRoad };

// What the map is dressed up for.
enum class RadarSceneSettingEnum {
  Default,
  Fall,
  Winter,
  Verezi,
  Summer,
  CNY,
  Valentines,
  Carnival,
  LeapYear,
  StPatrick,
  AprilsFool,
  Easter,
  ZalAnniversary,
  TarvosMovie,
  IndependenceDay,
  Halloween,
  Thanksgiving,
  Xmas,
  NewYear,
  CherryBlossom,
  GoldenWeek,
  Campfire,
  SummerSports,
  Migration,
  RaidFestival,
  BackToSchool,
  AlternativeDistributionAB,
  WinterSports,
  MarchMadness,
  ThirtiethAnniversary,
  OmegaRush
};
EnumerationNames NamesOf(RadarSceneSettingEnum);

struct RadarSetting : Record {
  static constexpr std::string_view CONFIG_KEY = "RADAR_SETTING";
  // Places that an older game kept on the device are of no use to this one.
  static constexpr int32_t PLAYABLE_LOCATIONS_CACHE_VERSION = 3;
  static constexpr std::string_view CACHE_VERSION_PREFERENCE = "PlayableLocationsCacheVersion";

  std::vector<RarityRadarRange> RarityRanges;
  float DinoRaidInteractionRange = 150;
  float DinoRaidVipInteractionRange = 200;
  float MapObjectShortRangeMaxDistance = 32;
  float MapObjectLongRangeMaxDistance = 150;
  float MapObjectVipLongRangeMaxDistance = 200;
  float SupplyDropLongVisibleRange = 705;  // at which any map object is shown
  float MinimumDistanceBetweenLocation = 17;
  bool SupplyDropVibration = false;
  DataLink<RewardData> SupplyDropDefaultReward;  // when a supply drop has nothing left
  int32_t DuskDawnTimeSpan = 45;                 // minutes before sunrise or sunset, and as many after it
  int32_t SupplyDropVipUpsellInteraction = 20;   // supply drops until the subscription is offered
  int32_t RequiredDinoNumber = 4;
  float LongRangeDinoOffset = 18;
  float SancntuaryOffset = 18;
  int32_t LongRangeDinoStartAngle = 110;
  int32_t LongRangeDinoEndAngle = 330;
  int32_t SanctuaryStartAngle = 0;
  int32_t SanctuaryEndAngle = 80;
  Zal::LocationSorting LocationSorting = Zal::LocationSorting::AsIs;
  int32_t PlayableLocationsCacheVersion = 1;
  DataLink<CellProminence> CellProminenceData;
  DataLink<RaidWeeklyData> DefaultRaidWeeklyData;
  int32_t NbGenericTerrain = 4;
  int32_t GridSize = 3000;  // of generic terrain
  std::vector<std::string> DayMigrationExcludedType;
  bool AllowReportingPresentedPlace = true;  // to the provider of the places
  bool AllowReportingInteractedPlace = true;
  int32_t MinutesToWaitBeforeAskingPassengerAgain = 5;
  TemplateLink MapTemplate;
  DataLink<RadarPrefabOverride> MapTemplateOverride;
  std::vector<std::string> WhereToFindMapWhiteListType;
  int64_t LobbyDurationInMS = 15 * Orvex::MS_PER_MINUTE;
  int64_t LobbyInviteDurationInMs = 3 * Orvex::MS_PER_MINUTE;
  int64_t LobbyInviteNotificationCooldownInMin = 30;
  int64_t LobbyThresholdToDisplayTimer = 300;  // seconds left
  bool IsDefaultLobbyPublic = false;
  int32_t MaxNbPlayerToInviteAtTime = 1;
  bool IsLobbyPushNotifOn = true;
  int32_t DroneScoreLevelReq = 4;             // the player's level from which drone high scores count
  int32_t TimeToReloadEventsOnRefocus = 900;  // seconds after which turning to the map loads it anew
  int32_t EmptyMonitorSecondsBeforeCheck = 10;
  int32_t EmptyMonitorMaxAttempts = 2;  // to load an empty map anew; 0 doesn't look

  // A later entry for the same rarity replaces an earlier one.
  Orvex::Dictionary<Ptr<RarityStaticData>, RarityRadarRange> GenerateRadarRangeRarityDictionnaryFromList()
      const;
  // The kind of terrain at a place, from 0 on. It changes every month, so that creatures migrate.
  int32_t GetGenericTerrainIndex(double latitude, double longitude) const;
  // Forgets the places that are kept on the device when another version of the game left them.
  void ValidatePlyableLocationsCacheVersion();

  void Describe(Fields& fields) override;
};
using RadarSettingWrapper = AuthoredObjectWrapper<RadarSetting>;

}  // namespace Zal
