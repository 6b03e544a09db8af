#include "map/world/places/partner_places.h"

#include "base/values/text.h"
#include "map/geo/geoloc_utils.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;

PartnerPlayableLocation::PartnerPlayableLocation(const std::string& partnerType,
                                                 const OrvexNet::Geoloc::PartnerEntry& entry)
    : partnerLogoId(entry.partnerLogoId),
      partnerLocalizationId(entry.partnerLocalizationId),
      _id(entry.playableLocationId),
      _centerPoint{entry.centerPoint.latitude, entry.centerPoint.longitude},
      _types(Orvex::Split(partnerType, ',')) {}

Ptr<PlayableLocationWrapper> PartnerPlayableLocation::Clone() const {
  return New<PartnerPlayableLocation>(*this);
}

void PartnerPlaces::Set(const std::vector<OrvexNet::Geoloc::PartnerPlayableLocationEntry>& partners) {
  _partners = partners;
  _byCell.clear();
  for (const auto& group : _partners) {
    for (const Ptr<PartnerEntry>& entry : group.playableLocations) {
      if (!entry) continue;
      const uint64_t cell =
          GeolocUtils::LongRangeCellId(entry->centerPoint.latitude, entry->centerPoint.longitude);
      _byCell[cell].push_back(New<PartnerPlayableLocation>(group.partnerType, *entry));
    }
  }
}

const PartnerPlaces::Places& PartnerPlaces::In(uint64_t cellId) const {
  static const Places NONE;
  const Places* const places = _byCell.Find(cellId);
  return places ? *places : NONE;
}

Ptr<PartnerPlaces::PartnerEntry> PartnerPlaces::GetNearestPartner(
    const PlayableLocationWrapper& place) const {
  double nearest = 100'000;
  Ptr<PartnerEntry> found;
  for (const auto& group : _partners) {
    for (const Ptr<PartnerEntry>& entry : group.playableLocations) {
      if (!entry) continue;
      const double distance = GeolocUtils::DistanceInMeter(
          place.Latitude(), place.Longitude(), entry->centerPoint.latitude, entry->centerPoint.longitude);
      if (distance >= nearest) continue;
      nearest = distance;
      found = entry;
    }
  }
  return found;
}

}  // namespace Zal
