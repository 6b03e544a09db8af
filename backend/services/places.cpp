// The places of the map around a player.
#include "backend/framework/area.h"
#include "backend/framework/login.h"
#include "backend/framework/refused.h"
#include "backend/framework/service_table.h"
#include "backend/framework/world.h"
#include "backend/services/place_statistics.h"
#include "base/json/json_mapper.h"
#include "base/values/text.h"
#include "base/values/units_of_time.h"
#include "data/manager/data_manager.h"
#include "map/geo/geoloc_utils.h"
#include "map/town/town_places.h"
#include "net/services/geo_playable.h"
#include "net/services/geolocation_caches.h"
#include "net/services/place_report.h"

namespace Backend {

using namespace OrvexNet::GeoPlayable;
namespace Geoloc = OrvexNet::Geoloc;
using Engine::New;
using Engine::Ptr;
using Orvex::JsonValue;

namespace {

// The map asks for a cell and those around it.
constexpr size_t MOST_CELLS = 32;
// Both services lean on this: PlacesOf turns away cells of another level, and TellBlacklist tells
// clients this one as its range.
constexpr int32_t LEVEL = 13;
// They never change, but clients look again now and then.
constexpr double DAYS = 7;

// The cell written here is computed from the place's own position; it isn't the cell that the
// client asked for.
Ptr<PlayablePoint> ToPoint(const Zal::TownPlace& place) {
  auto point = New<PlayablePoint>();
  point->Id = place.Id;
  point->S2CellId = Zal::GeolocUtils::CellToken(Zal::GeolocUtils::PointId(place.Where.Lat, place.Where.Lng));
  // Longitude goes first here, while PointId above and the lines of the other service take
  // latitude first. Swapped, a place would land elsewhere on the globe.
  point->LngLat = {place.Where.Lng, place.Where.Lat};
  point->Distance = place.DistanceToRoad;
  point->Tags = place.Types;
  return point;
}

JsonValue PlacesOf(const std::string& token, int64_t now) {
  const uint64_t cell = Zal::GeolocUtils::CellFromToken(token);
  // A wrong level throws, and since the caller builds one answer for all its tokens, a single bad
  // token fails the whole request.
  if (Zal::GeolocUtils::CellLevel(cell) != LEVEL)
    throw Engine::FormatError(token + " is no cell of the map.");
  GroupedPlayableLocation location;
  location.Id = token;
  location.ExpiresAt = Orvex::DateTime::FromUnixMilliseconds(now) + Orvex::TimeSpan::FromDays(DAYS);
  // The one group is there even when the town has no places in the cell, so front() below is valid
  // and clients find an empty list of points.
  location.Groups = {New<GroupedPlayablePoints>()};
  location.Groups.front()->Index = 0;
  for (const Zal::TownPlace& place : Zal::PlacesOfTown(cell))
    location.Groups.front()->Points.push_back(ToPoint(place));
  return Orvex::JsonMapper().WriteObject(location);
}

// --- The same places for clients that ask the other service, and what else that one tells

int64_t Expiry(const Account& player) {
  // The clock runs in milliseconds: seven days add 7 * 86,400,000 = 604,800,000. PlacesOf gives
  // the same moment as a date.
  return player.World.Clock.Time() + static_cast<int64_t>(DAYS * Orvex::MS_PER_DAY);
}

// One place makes one line with tabs between its parts and commas between its types. A place
// "well" at 48.5, 2.25 with types a and b gives 48.5, 2.25, well, "a,b" and 0.
std::string LineOf(const Zal::TownPlace& place) {
  return Orvex::Format("{0}\t{1}\t{2}\t{3}\t0\n", place.Where.Lat, place.Where.Lng, place.Id,
                       Orvex::Join(place.Types, ","));
}

void TellPlaces(Account& player, const Geoloc::PlayableLocationsBody& body,
                Geoloc::PlayableLocationsResponse& answer) {
  if (body.s2CellIds.size() > MOST_CELLS) throw Engine::FormatError("Too many cells are asked for.");
  for (const uint64_t cell : body.s2CellIds) {
    std::string lines;
    for (const Zal::TownPlace& place : Zal::PlacesOfTown(cell)) lines += LineOf(place);
    Geoloc::PlayableLocationRawEntry entry;
    // This service names a cell by its decimal number, where the other one uses tokens.
    entry.s2CellId = std::to_string(cell);
    // A cell without places still gets its entry and its expiry, with an empty text in place of a
    // packed one.
    entry.locations = lines.empty() ? "" : Geoloc::PackLocations(lines);
    entry.expirationDateMillis = Expiry(player);
    answer.rawEntries.push_back(entry);
  }
}

// Something may stand everywhere in the town.
void TellBlacklist(Account&, const Geoloc::PlayableLocationBlacklistBody&,
                   Geoloc::PlayableLocationBlacklistResponse& answer) {
  answer.rangeLevel = LEVEL;
}

void TellPartners(Account&, const Geoloc::PartnerPlayableLocationBody& body,
                  Geoloc::PartnerPlayableLocationResponse& answer) {
  for (const std::string& type : Orvex::Split(body.includedPartnerTypes, ',')) {
    if (!Zal::DataManager::Instance().IsValidPartnerType(type)) continue;
    // The reference stays good until partners grows again, which happens only in the next round;
    // the inner loop adds to this partner's own list. A valid type without shops keeps its entry,
    // with nothing in it.
    Geoloc::PartnerPlayableLocationEntry& partner = answer.partners.emplace_back();
    partner.partnerType = type;
    for (const Zal::TownPartner& shop : Zal::PartnersOfTown({body.latitude, body.longitude}, type)) {
      // Each shop needs an object of its own, because the list holds pointers. One shared entry
      // would show the last shop everywhere.
      const auto entry = New<Geoloc::PartnerEntry>();
      entry->playableLocationId = shop.Id;
      entry->centerPoint = {shop.Where.Lat, shop.Where.Lng};
      entry->partnerAddress = shop.Address;
      partner.playableLocations.push_back(entry);
    }
  }
}

// --- Places that players complain about

// For those who look after the map; the newest are last.
struct PlaceComplaints {
  static constexpr const char* KIND = "place-complaints";
  static constexpr size_t MOST = 1000;
  struct Complaint {
    void Describe(Engine::Fields& fields) {
      fields("place", Place);
      fields("reason", Reason);
      fields("text", Text);
      fields("account", Account);
    }
    std::string Place, Reason, Text;
    int64_t Account = 0;
  };
  void Describe(Engine::Fields& fields) { fields("complaints", Complaints); }
  std::vector<Complaint> Complaints;
};

void KeepComplaint(Account& player, const Geoloc::PlaceReportBody& body, Geoloc::PlaceReportResponse&) {
  // The limits are checked in bytes. A character takes up to four in UTF-8, so the factor of 4
  // keeps a text of many such characters from being turned away too early.
  constexpr size_t LONGEST_ID = 200, LONGEST_TEXT = 4 * Geoloc::PlaceReportBody::LONGEST_TEXT;
  // Children are refused before anything of the body is looked at, so nothing they write is kept.
  if (IsChild(player)) throw Refused(CommandResults::INVALID);
  if (body.placeId.empty() || body.placeId.size() > LONGEST_ID || body.reason.size() > LONGEST_ID ||
      body.text.size() > LONGEST_TEXT)
    throw Engine::FormatError("The report of a place isn't complete, or too long.");
  auto& complaints = player.World.States.Get<PlaceComplaints>("all").Complaints;
  // Room is made before the new complaint comes in, and the front is the oldest since new ones are
  // added at the end.
  if (complaints.size() >= PlaceComplaints::MOST) complaints.erase(complaints.begin());
  complaints.push_back(
      {.Place = body.placeId, .Reason = body.reason, .Text = body.text, .Account = player.Id});
}

// --- How much players see and use them

void CountUses(Account& player, const Geoloc::PlaceUsesBody& body, Geoloc::PlaceReportResponse&) {
  constexpr size_t LONGEST_ID = 200;
  if (body.uses.size() > Geoloc::PlaceUsesBody::MOST) throw Engine::FormatError("Too many places are told.");
  auto& places = player.World.States.Get<PlaceStatistics>("all").Places;
  for (const Geoloc::PlaceUse& use : body.uses) {
    // This is asked anew for each use, as an earlier one of the same request may have added the
    // place. With 19,999 places known, uses of new places a, b and a again count a twice and drop
    // b.
    const bool isKnown = places.contains(use.placeId);
    if (use.placeId.empty() || use.placeId.size() > LONGEST_ID) continue;
    // A full table still counts the places it knows; only new ones are dropped, and nothing old
    // makes way for them.
    if (!isKnown && places.size() >= PlaceStatistics::MOST) continue;
    // This adds a place with zeros when it is new, so it must follow the checks above; otherwise a
    // skipped use would leave an entry behind.
    PlaceStatistics::Numbers& numbers = places[use.placeId];
    (use.isUsed ? numbers.Used : numbers.Shown)++;
  }
}

}  // namespace

const Area PLACES([](ServiceTable& services) {
  services.Add<Geoloc::PlayableLocations>(&TellPlaces);
  services.Add<Geoloc::PlayableLocationBlacklist>(&TellBlacklist);
  services.Add<Geoloc::PartnerPlayableLocation>(&TellPartners);
  services.Add<Geoloc::PlaceReport>(&KeepComplaint);
  services.Add<Geoloc::PlaceUses>(&CountUses);
  services.AddPlain(
      "GET", "geo-playable/locations/byIds", [](Account& player, const ServiceTable::Call& call) {
        const auto ids = call.Parameters.find("ids");
        // Without the parameter there are no tokens, and the answer is an empty array, not an
        // error.
        const std::vector<std::string> tokens =
            ids == call.Parameters.end() ? std::vector<std::string>() : Orvex::Split(ids->second, ',');
        if (tokens.size() > MOST_CELLS) throw Engine::FormatError("Too many cells are asked for.");
        JsonValue::Array answer;
        for (const std::string& token : tokens) answer.push_back(PlacesOf(token, player.World.Clock.Time()));
        return JsonValue(answer);
      });
});

}  // namespace Backend
