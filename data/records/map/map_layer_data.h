// Switches kinds of map content on and off: by the player's level, for children, and for players without GPS.
#pragma once
#include "data/records/record.h"

namespace Zal {

// Coppa is the map of children, GpsLess the one without GPS.
enum class Layer { Base, Coppa, GpsLess };
EnumerationNames NamesOf(Layer);

// What players of some levels see in a layer. The level bounds are included.
struct MapLayerData : Record {
  Layer LayerId = Layer::Base;
  int32_t LowerRangeLevel = 1;
  int32_t UpperRangeLevel = 35;
  bool IsSanctuaryActive = true;
  bool IsMapObjectsActive = true;  // strike towers
  bool IsPartnerEventActive = false;
  bool IsLiveopsEventActive = true;
  bool IsSupplyDropActive = true;
  bool IsLongRangeCommonDinoActive = true;  // creatures seen from far away, by rarity
  bool IsLongRangeRareDinoActive = true;
  bool IsLongRangeEpicDinoActive = true;
  bool IsLongRangeLegendaryDinoActive = true;
  bool IsLongRangeUniqueDinoActive = true;
  bool IsLongRangeApexDinoActive = true;
  bool IsLongRangeOmegaDinoActive = true;
  bool IsShortRangeDinoActive = true;
  bool IsEventDinoActive = true;
  bool IsRequiredDinoActive = true;
  bool IsRaidDinoActive = true;

  void Describe(Fields& fields) override;
};

struct MapLayerSystemConfig : Record {
  static constexpr std::string_view CONFIG_KEY = "MAP_LAYER_SYS_CFG";
  static constexpr std::string_view RARITY_COMMON = "Common";
  static constexpr std::string_view RARITY_RARE = "Rare";
  static constexpr std::string_view RARITY_EPIC = "Epic";
  static constexpr std::string_view RARITY_LEGENDARY = "Legendary";
  static constexpr std::string_view RARITY_UNIQUE = "Unique";
  static constexpr std::string_view RARITY_APEX = "Apex";
  static constexpr std::string_view RARITY_OMEGA = "Omega";

  std::vector<MapLayerData> MapLayerDataList;  // the first one that fits counts

  // Children stay in their own layer, whatever is set.
  Layer GetCurrentActiveLayer() const;
  void SetMapLayer(Layer newLayer) { _chosenLayer = newLayer; }
  // The defaults, and an error, when nothing is said about the level.
  MapLayerData GetLayerByLevel(Layer currentLayer, int32_t currentLevel) const;

  // In the present layer, at the player's level.
  bool IsSanctuaryActive() const { return GetCurrentRow().IsSanctuaryActive; }
  bool IsStrikeTowerActive() const { return GetCurrentRow().IsMapObjectsActive; }
  bool IsPartnerEventPointActive() const { return GetCurrentRow().IsPartnerEventActive; }
  bool IsLiveopsEventPointActive() const { return GetCurrentRow().IsLiveopsEventActive; }
  bool IsSupplyDropActive() const { return GetCurrentRow().IsSupplyDropActive; }
  bool IsShortRangeDinoActive() const { return GetCurrentRow().IsShortRangeDinoActive; }
  bool IsEventDinoActive() const { return GetCurrentRow().IsEventDinoActive; }
  bool IsRequiredDinoActive() const { return GetCurrentRow().IsRequiredDinoActive; }
  // True, and a warning, for a rarity that isn't known.
  bool IsLongRangeDinoActive(const std::string& rarity) const;
  bool IsRaidDinoActive() const;

  void Describe(Fields& fields) override;

 private:
  MapLayerData GetCurrentRow() const;

  Layer _chosenLayer = Layer::Base;
};
using MapLayerConfigWrapper = AuthoredObjectWrapper<MapLayerSystemConfig>;

}  // namespace Zal
