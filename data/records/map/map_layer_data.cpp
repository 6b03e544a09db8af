/*
 * Decides which kinds of content the map shows to the current player. A query settles the layer,
 * takes the first row that fits this layer and the player's level, and reads one flag from it. The
 * row is looked up anew for each query, so a changed layer or level counts at once. Raids can also
 * be stopped by a switch before their row is read.
 */
#include "data/records/map/map_layer_data.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"

namespace Zal {
namespace {

// In the order of Layer, because GetLayerByLevel uses the enum's value as an index: Coppa is 1 and
// finds the second name.
constexpr auto LAYERS = NumberedNames("Base", "Coppa", "GpsLess");

}  // namespace

EnumerationNames NamesOf(Layer) { return LAYERS; }

void MapLayerData::Describe(Fields& fields) {
  fields("lnam", LayerId);
  fields("llbv", LowerRangeLevel);
  fields("lhbv", UpperRangeLevel);
  fields("lsanc", IsSanctuaryActive);
  fields("lstr", IsMapObjectsActive);
  fields("lpep", IsPartnerEventActive);
  fields("levp", IsLiveopsEventActive);
  fields("lsdp", IsSupplyDropActive);
  fields("llrcomm", IsLongRangeCommonDinoActive);
  fields("llrrare", IsLongRangeRareDinoActive);
  fields("llrepic", IsLongRangeEpicDinoActive);
  fields("llrlege", IsLongRangeLegendaryDinoActive);
  fields("llruniq", IsLongRangeUniqueDinoActive);
  fields("llrapex", IsLongRangeApexDinoActive);
  fields("llromeg", IsLongRangeOmegaDinoActive);
  fields("lsrd", IsShortRangeDinoActive);
  fields("levd", IsEventDinoActive);
  fields("lrqd", IsRequiredDinoActive);
  fields("lrad", IsRaidDinoActive);
}

void MapLayerSystemConfig::Describe(Fields& fields) { fields("ml", MapLayerDataList); }

// The record is read before the game knows its player.
Layer MapLayerSystemConfig::GetCurrentActiveLayer() const {
  // Leaves _chosenLayer untouched, so the layer that was set counts again as soon as IsChild() is
  // false.
  return RunningGame::Current().IsChild() ? Layer::Coppa : _chosenLayer;
}

MapLayerData MapLayerSystemConfig::GetLayerByLevel(Layer currentLayer, int32_t currentLevel) const {
  for (const MapLayerData& row : MapLayerDataList) {
    // With rows for 1 to 10 and 10 to 20, level 10 fits both and gets the earlier one.
    const bool fitsLevel = row.LowerRangeLevel <= currentLevel && currentLevel <= row.UpperRangeLevel;
    if (row.LayerId == currentLayer && fitsLevel) return row;
  }
  LogWrapper::LogErrorFormat("Error finding configuration for the current level: {1} for layer: {0}",
                             LAYERS[static_cast<size_t>(currentLayer)].Name, currentLevel);
  // A fresh row has everything on but partner events, so a gap in the levels doesn't empty the
  // map. Its LayerId is Base, whichever layer was asked for.
  return {};
}

MapLayerData MapLayerSystemConfig::GetCurrentRow() const {
  return GetLayerByLevel(GetCurrentActiveLayer(), RunningGame::Current().PlayerLevel());
}

bool MapLayerSystemConfig::IsLongRangeDinoActive(const std::string& rarity) const {
  static constexpr std::pair<std::string_view, bool MapLayerData::*> RARITIES[] = {
      {RARITY_COMMON, &MapLayerData::IsLongRangeCommonDinoActive},
      {RARITY_RARE, &MapLayerData::IsLongRangeRareDinoActive},
      {RARITY_EPIC, &MapLayerData::IsLongRangeEpicDinoActive},
      {RARITY_LEGENDARY, &MapLayerData::IsLongRangeLegendaryDinoActive},
      {RARITY_UNIQUE, &MapLayerData::IsLongRangeUniqueDinoActive},
      {RARITY_APEX, &MapLayerData::IsLongRangeApexDinoActive},
      {RARITY_OMEGA, &MapLayerData::IsLongRangeOmegaDinoActive}};
  for (const auto& [name, flag] : RARITIES) {
    // The spelling must match exactly: "rare" isn't "Rare" and ends at the warning below, without
    // a look at the rows.
    if (name == rarity) return GetCurrentRow().*flag;
  }
  LogWrapper::LogWarningFormat(LogGroup::All, "Could not find the requested rarity: {0}", rarity);
  return true;
}

bool MapLayerSystemConfig::IsRaidDinoActive() const {
  const RunningGame& game = RunningGame::Current();
  const char* const raidSwitch = game.IsChild() ? "coppa_raid" : "gpsless_raid";
  // The switch counts only without GPS, and it can only forbid: when it isn't off, the row still
  // decides.
  if (game.IsPlayedWithoutGps() && game.IsSwitchedOff(raidSwitch)) return false;
  return GetCurrentRow().IsRaidDinoActive;
}

}  // namespace Zal
