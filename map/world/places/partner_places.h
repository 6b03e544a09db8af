// The places of the game's partners, for which live events ask.
#pragma once
#include "map/geo/orv_lat_lng.h"
#include "map/world/places/playable_location_wrapper.h"

namespace Zal {

class PartnerPlayableLocation : public PlayableLocationWrapper {
 public:
  // Several types are separated by ",".
  PartnerPlayableLocation(const std::string& partnerType, const OrvexNet::Geoloc::PartnerEntry& entry);

  std::string Id() const override { return _id; }
  double Latitude() const override { return _centerPoint.Lat; }
  double Longitude() const override { return _centerPoint.Lng; }
  const Strings& Types() const override { return _types; }
  int64_t Prominence() const override { return 0; }
  std::optional<Strings> BiomeTypes() const override { return Strings(); }
  double Distance() const override { return 0; }
  Engine::Ptr<PlayableLocationWrapper> Clone() const override;
  void OverrideTypes(const Strings& locationTypes) override { _types = locationTypes; }

  std::optional<int32_t> partnerLogoId, partnerLocalizationId;

 private:
  std::string _id;
  OrvLatLng _centerPoint;
  Strings _types;
};

class PartnerPlaces {
 public:
  using Places = std::vector<Engine::Ptr<PartnerPlayableLocation>>;
  using PartnerEntry = OrvexNet::Geoloc::PartnerEntry;

  void Set(const std::vector<OrvexNet::Geoloc::PartnerPlayableLocationEntry>& partners);
  // Those in a large cell, in the order in which they were told.
  const Places& In(uint64_t cellId) const;
  // The nearest one within 100 km, or none.
  Engine::Ptr<PartnerEntry> GetNearestPartner(const PlayableLocationWrapper& place) const;

 private:
  std::vector<OrvexNet::Geoloc::PartnerPlayableLocationEntry> _partners;
  Orvex::Dictionary<uint64_t, Places> _byCell;
};

}  // namespace Zal
