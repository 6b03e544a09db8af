// The places of the town where something may stand: one in most of its blocks, the same for everybody and for ever. No
// place lies in two cells.
#pragma once
#include <string>
#include <vector>

#include "map/geo/orv_lat_lng.h"

namespace Zal {

struct TownPlace {
  std::string Id;
  OrvLatLng Where;
  std::vector<std::string> Types;  // such as "park"
  double DistanceToRoad = 0;       // metres
};

// A shop of a partner, which live events use.
struct TownPartner {
  std::string Id, Address;
  OrvLatLng Where;
};

// The partner's shops around a place: one in each part of the town, which is a kilometre or two wide.
std::vector<TownPartner> PartnersOfTown(const OrvLatLng& where, const std::string& partnerType);

// Those within a cell, whose level is 10 or more. A smaller cell has its share of the larger one's places.
std::vector<TownPlace> PlacesOfTown(uint64_t cellId);

// Whether it is one of those that large blocks near the equator have beyond the usual. They come after all others, so that
// players find what they know where it was.
bool IsExtraPlace(const std::string& id);

// Whether a place lies where blocks have their houses.
bool IsAmongHouses(const OrvLatLng& place);

}  // namespace Zal
