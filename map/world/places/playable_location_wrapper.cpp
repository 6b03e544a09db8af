#include "map/world/places/playable_location_wrapper.h"

#include <limits>

#include "map/geo/geoloc_utils.h"
#include "map/world/places/playable_location_provider.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using OrvexNet::GeoPlayable::PlayablePoint;

uint64_t PlayableLocationWrapper::PointId() const { return GeolocUtils::PointId(Latitude(), Longitude()); }

Ptr<PlayableLocationWrapper> PlayableLocationWrapper::Adapt(const Ptr<ExpendedLocationEntry>& entry) {
  return New<PlayableLocationWrapperGoogle>(entry);
}

Ptr<PlayableLocationWrapper> PlayableLocationWrapper::Adapt(const Ptr<PlayablePoint>& point) {
  return New<PlayableLocationWrapperMapbox>(point);
}

Ptr<PlayableLocationWrapper> PlayableLocationWrapper::CreateForCurrentSystem(
    const std::string& id, double latitude, double longitude, double distance, const Strings& types,
    int64_t prominence, const std::optional<Strings>& biomeTypes) {
  if (PlayableLocationProvider::UseMapbox()) {
    auto point = New<PlayablePoint>();
    point->Id = id;
    point->LngLat = {longitude, latitude};
    point->Distance = distance;
    Ptr<PlayableLocationWrapper> wrapper = Adapt(point);
    wrapper->OverrideTypes(types);
    return wrapper;
  }
  auto entry = New<ExpendedLocationEntry>();
  entry->googlePlaceId = id;
  entry->centerPoint = {latitude, longitude};
  entry->googleTypes = types;
  entry->googleProminence = prominence;
  entry->biomeType = biomeTypes.value_or(Strings());
  return Adapt(entry);
}

Ptr<PlayableLocationWrapper> PlayableLocationWrapperGoogle::Clone() const { return Adapt(_point); }

PlayableLocationWrapperMapbox::PlayableLocationWrapperMapbox(Ptr<PlayablePoint> point)
    : _point(std::move(point)), _types(_point->Tags) {
  if (!_point->LngLat.X || !_point->LngLat.Y)
    throw Engine::ArgumentError("A place needs coordinates: " + _point->Id);
}

double PlayableLocationWrapperMapbox::Distance() const {
  return _point->Distance.value_or(std::numeric_limits<double>::max());
}

Ptr<PlayableLocationWrapper> PlayableLocationWrapperMapbox::Clone() const { return Adapt(_point); }

Ptr<PlayableLocationCollectionWrapper> PlayableLocationCollectionWrapper::Adapt(
    const OrvexNet::Geoloc::PlayableLocationHeader& header) {
  auto collection = New<PlayableLocationCollectionWrapper>();
  for (const auto& [pointId, entry] : header.locations) {
    if (entry) collection->Locations.Add(pointId, PlayableLocationWrapper::Adapt(entry));
  }
  return collection;
}

Ptr<PlayableLocationCollectionWrapper> PlayableLocationCollectionWrapper::Adapt(
    const OrvexNet::GeoPlayable::GroupedPlayableLocation& location) {
  auto collection = New<PlayableLocationCollectionWrapper>();
  if (location.Groups.empty() || !location.Groups.front()) return collection;
  for (const Ptr<PlayablePoint>& point : location.Groups.front()->Points) {
    if (!point || !point->LngLat.X || !point->LngLat.Y) continue;
    const Ptr<PlayableLocationWrapper> place = PlayableLocationWrapper::Adapt(point);
    collection->Locations.Add(place->PointId(), place);
  }
  return collection;
}

}  // namespace Zal
