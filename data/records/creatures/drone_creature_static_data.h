// How a species is shown in the dart game.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class GeoType { Land, Flying };
EnumerationNames NamesOf(GeoType);

struct DroneCreatureStaticData : Record {
  GeoType Type = GeoType::Land;
  Vector3 SpawnPosition;
  TemplateLink Asset;

  // The model, or the packaged one that stands in for a missing one.
  AssetIdentifier DroneTemplate() const;

  void Describe(Fields& fields) override;
};
using DroneCreatureWrapper = AuthoredObjectWrapper<DroneCreatureStaticData>;

}  // namespace Zal
