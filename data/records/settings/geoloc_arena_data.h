// The arenas of battles that start from the map.
#pragma once
#include "data/records/battles/day_night_arena.h"
#include "data/records/battles/geoloc_arena_interface.h"

namespace Zal {

struct GeolocArenaData : DayNightArena, IGeolocArenaData {
  bool IsValid(const std::string& errorPrefix) const override;
  std::optional<AssetIdentifier> GetArenaIconAssetId() const override { return GetArenaIcon(); }
  std::string GetArenaName() const override { return ArenaName; }
  std::string GetArenaSceneName() const override { return DayNightArena::GetArenaSceneName(); }
  std::string GetLocalizedArenaName() const override { return DayNightArena::GetLocalizedArenaName(); }
  std::string GetArenaStaticSceneName() const override { return ArenaStaticSceneName; }

  // The data has keys of its own for what all such arenas have.
  void Describe(Fields& fields) override;
};
using GeolocArenaDataWrapper = AuthoredObjectWrapper<GeolocArenaData>;

struct GeolocArenasConfiguration : Record {
  static constexpr std::string_view CONFIG_KEY = "GEOLOC_ARENAS_CFG";

  std::vector<DataLink<GeolocArenaData>> GeolocArenas;

  void Describe(Fields& fields) override;
};
using GeolocArenasConfigurationWrapper = AuthoredObjectWrapper<GeolocArenasConfiguration>;

}  // namespace Zal
