/*
 * Ties the fields of map object configurations to their short keys and picks the one feature that
 * a holder's type names. A configuration describes its list of holders and then the common fields
 * of its base; when its features are asked for, each holder answers through GetFeature.
 */
#include "commands/live_events/map_object_config_object.h"

namespace Zal {

EnumerationNames NamesOf(FeatureType) {
  // In the order of the enumerators: "DinoSpawnerFeature" stands third, as its enumerator has the
  // value 2. A name out of place would shift those after it.
  static constexpr auto NAMES =
      NumberedNames("Undefined", "DefaultSupplyDropFeature", "DinoSpawnerFeature", "InteractionCapFeature",
                    "LocalizedNameFeature", "MapObjectSpawnerFeature", "ProminenceBoosterFeature",
                    "PveChallengeFeature", "SpeedUpVideoFeature", "VipUpsellFeature");
  return NAMES;
}

void TypeConfigObject::Describe(Fields& fields) {
  fields("ils", IsAllTypeSupported);
  fields("t", PlaceTypes);
  fields("tw", Weight);
}

void FeatureBaseObject::Describe(Fields& fields) {
  fields("ft", FeatureType);
  fields("de", DefaultSDFeature);
  fields("di", DinoSpawnerFeature);
  fields("ic", InteractionCapFeature);
  fields("ln", LocalizedNameFeature);
  fields("pc", PveChallengeFeature);
  fields("sv", SpeedUpVideoFeature);
  fields("vu", VipUpsellFeature);
}

void FeatureObject::Describe(Fields& fields) {
  fields("mos", MapObjectSpawnerFeature);
  FeatureBaseObject::Describe(fields);
}

void MapObjectConfigBaseObject::Describe(Fields& fields) {
  fields("guid", Guid);
  fields("op", MapObjectPrefab);
  fields("moo", MapObjectOverride);
  fields("p", Priority);
  fields("lm", LimitPerCell);
  fields("tc", Types);
}

Ptr<IMapObjectFeature> FeatureBaseObject::GetFeature() const {
  switch (FeatureType) {
    // The field FeatureType hides the enumeration of the same name in here, hence the Zal:: before
    // each case.
    case Zal::FeatureType::DefaultSupplyDropFeature:
      return DefaultSDFeature;
    case Zal::FeatureType::DinoSpawnerFeature:
      return DinoSpawnerFeature;
    case Zal::FeatureType::InteractionCapFeature:
      return InteractionCapFeature;
    case Zal::FeatureType::LocalizedNameFeature:
      return LocalizedNameFeature;
    case Zal::FeatureType::PveChallengeFeature:
      return PveChallengeFeature;
    case Zal::FeatureType::SpeedUpVideoFeature:
      return SpeedUpVideoFeature;
    case Zal::FeatureType::VipUpsellFeature:
      return VipUpsellFeature;
    // Undefined and ProminenceBoosterFeature end here, and so does MapObjectSpawnerFeature in a
    // holder that has no field for it.
    default:
      return nullptr;
  }
}

Ptr<IMapObjectFeature> FeatureObject::GetFeature() const {
  // The base has no field for the spawner, so that type has to be caught before its switch. A type
  // whose own field is empty gives null as well, not some other feature that happens to be filled.
  return FeatureType == Zal::FeatureType::MapObjectSpawnerFeature ? MapObjectSpawnerFeature
                                                                  : FeatureBaseObject::GetFeature();
}

}  // namespace Zal
