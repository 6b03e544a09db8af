// The arenas of raids, of brawls and of places on the map, which look different by day and by night.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct DayNightArena : Record {
  ImageLink ArenaIcon;
  std::string ArenaName;  // not in use
  std::string ArenaSceneNameDay;
  std::string LocalizedArenaNameDay = "IDS_PLACEHOLDER";
  std::string ArenaSceneNameNight;
  std::string LocalizedArenaNameNight = "IDS_PLACEHOLDER";
  std::string ArenaStaticSceneName;  // the part that is the same by day and by night

  static bool IsDay();
  AssetIdentifier GetArenaIcon() const { return ArenaIcon.GetOr({"global", "Icon_Arena_0.png"}); }
  const std::string& GetArenaSceneName() const { return IsDay() ? ArenaSceneNameDay : ArenaSceneNameNight; }
  const std::string& GetLocalizedArenaName() const {
    return IsDay() ? LocalizedArenaNameDay : LocalizedArenaNameNight;
  }

  void Describe(Fields& fields) override;

 protected:
  DayNightArena() = default;
};

struct RaidArenaData : DayNightArena {};
using RaidArenaDataWrapper = AuthoredObjectWrapper<RaidArenaData>;

struct RaidArenasConfiguration : Record {
  static constexpr std::string_view CONFIG_KEY = "RAID_ARENAS_CFG";

  std::vector<DataLink<RaidArenaData>> RaidArenas;

  void Describe(Fields& fields) override;
};
using RaidArenasConfigurationWrapper = AuthoredObjectWrapper<RaidArenasConfiguration>;

struct BrawlArenaData : DayNightArena {};
using BrawlArenaDataWrapper = AuthoredObjectWrapper<BrawlArenaData>;

struct BrawlArenasConfiguration : Record {
  static constexpr std::string_view CONFIG_KEY = "BRAWL_ARENAS_CFG";

  std::vector<DataLink<BrawlArenaData>> BrawlArenas;

  void Describe(Fields& fields) override;
};
using BrawlArenasConfigurationWrapper = AuthoredObjectWrapper<BrawlArenasConfiguration>;

}  // namespace Zal
