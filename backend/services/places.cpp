// The places of the map around a player.
#include "backend/area.h"
#include "backend/service_table.h"
#include "backend/world.h"
#include "base/json/json_mapper.h"
#include "base/values/text.h"
#include "map/geo/geoloc_utils.h"
#include "map/town/town_places.h"
#include "net/services/geo_playable.h"

namespace Backend {

using namespace OrvexNet::GeoPlayable;
using Engine::New;
using Engine::Ptr;
using Orvex::JsonValue;

namespace {

// The map asks for a cell and those around it.
constexpr size_t MOST_CELLS = 32;
constexpr int32_t LEVEL = 13;
// They never change, but clients look again now and then.
constexpr double DAYS = 7;

Ptr<PlayablePoint> ToPoint(const Zal::TownPlace& place) {
  auto point = New<PlayablePoint>();
  point->Id = place.Id;
  point->S2CellId = Zal::GeolocUtils::CellToken(Zal::GeolocUtils::PointId(place.Where.Lat, place.Where.Lng));
  point->LngLat = {place.Where.Lng, place.Where.Lat};
  point->Distance = place.DistanceToRoad;
  point->Tags = place.Types;
  return point;
}

JsonValue PlacesOf(const std::string& token, int64_t now) {
  const uint64_t cell = Zal::GeolocUtils::CellFromToken(token);
  if (Zal::GeolocUtils::CellLevel(cell) != LEVEL)
    throw Engine::FormatError(token + " is no cell of the map.");
  GroupedPlayableLocation location;
  location.Id = token;
  location.ExpiresAt = Orvex::DateTime::FromUnixMilliseconds(now) + Orvex::TimeSpan::FromDays(DAYS);
  location.Groups = {New<GroupedPlayablePoints>()};
  location.Groups.front()->Index = 0;
  for (const Zal::TownPlace& place : Zal::PlacesOfTown(cell))
    location.Groups.front()->Points.push_back(ToPoint(place));
  return Orvex::JsonMapper().WriteObject(location);
}

}  // namespace

const Area PLACES([](ServiceTable& services) {
  services.AddPlain(
      "GET", "geo-playable/locations/byIds", [](Account& player, const ServiceTable::Call& call) {
        const auto ids = call.Parameters.find("ids");
        const std::vector<std::string> tokens =
            ids == call.Parameters.end() ? std::vector<std::string>() : Orvex::Split(ids->second, ',');
        if (tokens.size() > MOST_CELLS) throw Engine::FormatError("Too many cells are asked for.");
        JsonValue::Array answer;
        for (const std::string& token : tokens) answer.push_back(PlacesOf(token, player.World.Clock.Time()));
        return JsonValue(answer);
      });
});

}  // namespace Backend
