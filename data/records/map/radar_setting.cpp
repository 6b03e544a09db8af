/*
 * Reads the map's settings from their short data keys and works out what the raw values can't give
 * directly. Range entries become a lookup by rarity, a position and the current month become a
 * terrain index, and the version of the places kept on the device is compared with the one this
 * code expects. The last two need a running game, and the version check also reads and writes the
 * local preferences.
 */
#include "data/records/map/radar_setting.h"

#include "base/values/numbers.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/map/map_tiles.h"

namespace Zal {

EnumerationNames NamesOf(RadarSceneSettingEnum) {
  // These stand in the same order as the enumerators, so a new value has to go in at the same
  // position in both lists.
  static constexpr auto NAMES = NumberedNames(
      "Default", "Fall", "Winter", "Verezi", "Summer", "CNY", "Valentines", "Carnival", "LeapYear",
      "StPatrick", "AprilsFool", "Easter", "ZalAnniversary", "TarvosMovie", "IndependenceDay", "Halloween",
      "Thanksgiving", "Xmas", "NewYear", "CherryBlossom", "GoldenWeek", "Campfire", "SummerSports",
      "Migration", "RaidFestival", "BackToSchool", "AlternativeDistributionAB", "WinterSports",
      "MarchMadness", "ThirtiethAnniversary", "OmegaRush");
  return NAMES;
}

void RadarRangeData::Describe(Fields& fields) {
  fields("rrar", RangeVisibleActivationRange);
  fields("rrdo", VisibleDeactivationRangeOffset);
}

void RarityRadarRange::Describe(Fields& fields) {
  fields("rrrr", Rarity);
  fields("rrrsr", ShortRange);
  fields("rrrlr", LongRange);
  fields("rrrrr", RaidRange);
}

void RadarSetting::Describe(Fields& fields) {
  fields("rdrr", RarityRanges);
  fields("rdri", DinoRaidInteractionRange);
  fields("rdriv", DinoRaidVipInteractionRange);
  fields("rdma", MapObjectShortRangeMaxDistance);
  fields("rdml", MapObjectLongRangeMaxDistance);
  fields("rdmvp", MapObjectVipLongRangeMaxDistance);
  fields("rdmv", SupplyDropLongVisibleRange);
  fields("rdle", MinimumDistanceBetweenLocation);
  fields("rsv", SupplyDropVibration);
  fields("rsddr", SupplyDropDefaultReward);
  fields("rdst", DuskDawnTimeSpan);
  fields("svus", SupplyDropVipUpsellInteraction);
  fields("rdn", RequiredDinoNumber);
  fields("rdlo", LongRangeDinoOffset);
  fields("rslo", SancntuaryOffset);
  fields("rldsa", LongRangeDinoStartAngle);
  fields("rldea", LongRangeDinoEndAngle);
  fields("rssa", SanctuaryStartAngle);
  fields("rsea", SanctuaryEndAngle);
  fields("rls", LocationSorting);
  fields("rspc", PlayableLocationsCacheVersion);
  fields("rclp", CellProminenceData);
  fields("drwd", DefaultRaidWeeklyData);
  fields("rnt", NbGenericTerrain);
  fields("rgs", GridSize);
  fields("rde", DayMigrationExcludedType);
  fields("rsp", AllowReportingPresentedPlace);
  fields("rsi", AllowReportingInteractedPlace);
  fields("mtw", MinutesToWaitBeforeAskingPassengerAgain);
  fields("mp", MapTemplate);
  fields("mpo", MapTemplateOverride);
  fields("wtmpl", WhereToFindMapWhiteListType);
  fields("lobds", LobbyDurationInMS);
  fields("lobids", LobbyInviteDurationInMs);
  fields("lobics", LobbyInviteNotificationCooldownInMin);
  fields("lobts", LobbyThresholdToDisplayTimer);
  fields("lbisp", IsDefaultLobbyPublic);
  fields("lbmxi", MaxNbPlayerToInviteAtTime);
  fields("lbipu", IsLobbyPushNotifOn);
  fields("dslr", DroneScoreLevelReq);
  fields("trer", TimeToReloadEventsOnRefocus);
  fields("emsc", EmptyMonitorSecondsBeforeCheck);
  fields("emma", EmptyMonitorMaxAttempts);
}

Orvex::Dictionary<Ptr<RarityStaticData>, RarityRadarRange>
RadarSetting::GenerateRadarRangeRarityDictionnaryFromList() const {
  Orvex::Dictionary<Ptr<RarityStaticData>, RarityRadarRange> ranges;
  for (const RarityRadarRange& range : RarityRanges) {
    // An entry whose rarity isn't found is left out, so no key is ever null.
    if (const auto rarity = range.Rarity.Get()) ranges[rarity] = range;
  }
  return ranges;
}

int32_t RadarSetting::GetGenericTerrainIndex(double latitude, double longitude) const {
  // The remainder below would otherwise divide by zero.
  if (NbGenericTerrain <= 0) return 0;
  const MapTile tile = MapTile::At(latitude, longitude, MapTile::ZoomForSize(GridSize));
  const int32_t month = RunningGame::Current().MonthSince1970();
  // One tile east moves the index by 2, one tile south by 1 the other way, and a month by 1, so
  // neighbours differ and the pattern shifts. The remainder keeps the sign of the sum: with 4
  // terrains, -7 gives -3, and only the absolute value makes it a usable 3.
  return std::abs((2 * tile.X - tile.Y + month + 1) % NbGenericTerrain);
}

void RadarSetting::ValidatePlyableLocationsCacheVersion() {
  LocalDataManager& preferences = LocalDataManager::Instance();
  // A device without an entry counts as version 1, which differs from 3 and so leads to a reset.
  const int32_t stored = preferences.LoadIntEntry(CACHE_VERSION_PREFERENCE, 1);
  PlayableLocationsCacheVersion = PLAYABLE_LOCATIONS_CACHE_VERSION;
  // The reset comes before the save: if the game stops in between, the old version is still stored
  // and the next call resets again.
  if (stored != PlayableLocationsCacheVersion) RunningGame::Current().ResetPlayableLocations();
  preferences.SaveSingleEntry(CACHE_VERSION_PREFERENCE, PlayableLocationsCacheVersion);
}

}  // namespace Zal
