// Sanctuaries: places on the map where players leave creatures for a while. How long they stay open, what their
// enclosures hold, and how they grow.
#pragma once
#include "base/values/units_of_time.h"
#include "data/records/record.h"

namespace Zal {

struct SanctuarySlotConfig : Record {
  int32_t LevelUnlock = 1;  // of the sanctuary
  bool IsDPG = false;

  void Describe(Fields& fields) override;
};

struct SanctuaryEclosureConfig : Record {
  std::vector<SanctuarySlotConfig> Slots;

  void Describe(Fields& fields) override;
};

// Times are in seconds.
struct SanctuaryConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "SANCTUARY_CONFIGSANCTUARY_CONFIG";

  // --- On the map
  bool IsSanctuaryActive = true;
  TemplateLink MapAsset;
  DataLink<MapObjectOverride> MapAssetOverride;  // while the map is dressed up
  int32_t MaxSanctuaryPerCell = 1;
  int32_t SanctuaryCellLevel = 15;  // each of these cells has one, if there is a place near its middle

  // --- Staying there
  int32_t SanctuaryActiveDurationSecond = 4'500'000;
  int32_t DinoMaxTimeToStaySecond = 180;
  float SanctuaryPointsCoef = 1;         // of a creature's score, for the points that care brings
  float SanctuaryEndOfDurationCoef = 1;  // of the DNA that a creature brings home
  std::vector<SanctuaryEclosureConfig> Enclosures;

  // --- The scene
  std::vector<std::string> EnvironementSceneName;
  std::vector<std::string> EnclosureScenesName;
  int32_t ReamingSecondToDisplayTimer = 30;  // less than this is shown
  int32_t SecurityCamTimerDuration = 5;
  int32_t CaringButtonCooldownTimerDuration = 3;
  // What can be seen on the creatures, by the names of their animations.
  DataLink<VfxDataList> DinoVfxDataList;

  // --- Sharing one with the alliance
  bool SharingIsEnabled = true;
  int64_t RefreshSharingList = 120;
  int32_t RetrySharingFailed = 10;
  int64_t SharingDuration = 10'800;
  int64_t MaxSharingLimit = 100;
  int64_t CloseToExpireTimer = Orvex::SECONDS_PER_HOUR;
  bool LocalSharing = true;
  bool RemoteSharing = false;

  int32_t GetEnclosuresCount() const { return static_cast<int32_t>(Enclosures.size()); }
  // 0 for an enclosure that there isn't.
  int32_t GetEnclosureDinoCapacity(int32_t enclosureIndex) const;
  int32_t GetTotalCapacity() const;
  // None for a slot that there isn't.
  const SanctuarySlotConfig* FindSlot(int32_t enclosureIndex, int32_t slotIndex) const;

  void Describe(Fields& fields) override;
};
using SanctuaryConfigWrapper = AuthoredObjectWrapper<SanctuaryConfig>;

// Care brings a sanctuary points, and points raise its level.
struct SanctuaryLevelConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "SANCTUARY_LVCONFIG";

  std::vector<int64_t> LevelPoints;  // with which each level begins, from level 2 on
  std::vector<int64_t> PlayerLevel;  // how many creatures a player may have in sanctuaries, from level 1 on

  int32_t GetLevelFromPoints(int64_t points) const;
  // For analytics alone, which count the entries from 0 on: the points with which the level after the next one begins.
  int64_t GetRequiredPointsForLevel(int32_t level) const;
  // How much of the way to the next level is done, from 0 to 1.
  float GetPercentProgressionFromPoint(int64_t points) const;
  // The last entry holds for all higher levels. 0 without any.
  int64_t GetAllowedCreatureCountByPlayerLevel() const;

  void Describe(Fields& fields) override;
};
using SanctuaryLevelConfigWrapper = AuthoredObjectWrapper<SanctuaryLevelConfig>;

}  // namespace Zal
