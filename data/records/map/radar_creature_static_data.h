// How a creature looks on the map.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct RadarCreatureStaticData : Record {
  TemplateLink Asset;
  TemplateLink AssetTracker;
  std::vector<TemplateLink> AssetVfxList;

  AssetIdentifier RadarTemplate() const;
  std::optional<AssetIdentifier> Tracker() const { return AssetTracker.GetNoWarning(); }
  // A ring around the creature, in place of the usual one in the colour of its rarity.
  std::optional<AssetIdentifier> RarityCirle() const { return GetVfxTemplate(0); }
  // None for an index outside the list.
  std::optional<AssetIdentifier> GetVfxTemplate(int32_t index) const;

  void Describe(Fields& fields) override;
};
using RadarCreatureWrapper = AuthoredObjectWrapper<RadarCreatureStaticData>;

}  // namespace Zal
