/*
 * Names the fields of the location bodies, answers and stored entries, builds four GET requests to
 * the Geoloc route and holds the checks for their bodies. Two of the requests do more than send:
 * PlayableLocationBlacklist::SendAndSet hands the cached lists of cells to LocationBlacklist, and
 * PlayableLocations::SendAndFilter takes the cells which that list covers out of its answer.
 * LocationBlacklist is the state they share, found through Provider, so the filter knows only what
 * was set before it runs. The checks report a bad body by throwing FormatError.
 */
#include "net/services/geolocation.h"

#include <algorithm>
#include <charconv>
#include <set>

#include "base/values/text.h"
#include "net/runtime/cache_library.h"
#include "net/runtime/configuration.h"
#include "net/services/geolocation_caches.h"
#include "net/webservices/validator_library.h"

namespace OrvexNet::Geoloc {

using Engine::Ptr;
using Engine::Task;
using Orvex::Format;

// --- Fields

void CenterPoint::Describe(Engine::Fields& fields) {
  fields("latitude", latitude);
  fields("longitude", longitude);
}

void ExpendedLocationEntry::Describe(Engine::Fields& fields) {
  fields("centerPoint", centerPoint);
  fields("googlePlaceId", googlePlaceId);
  fields("googleTypes", googleTypes);
  fields("googleProminence", googleProminence);
  fields("biomeType", biomeType);
  fields("gameObjectType", gameObjectType);
}

// Shares its field names with PlayableLocationRawEntry, but here s2CellId is a number and
// locations a dictionary, where the raw entry has text for both.
void PlayableLocationHeader::Describe(Engine::Fields& fields) {
  fields("collectionWebResourceId", collectionWebResourceId);
  fields("s2CellId", s2CellId);
  fields("locations", locations);
  fields("expirationDateMillis", expirationDateMillis);
}

void PlayableLocationsBody::Describe(Engine::Fields& fields) { fields("s2CellIds", s2CellIds); }

void PlayableLocationRawEntry::Describe(Engine::Fields& fields) {
  fields("collectionWebResourceId", collectionWebResourceId);
  fields("s2CellId", s2CellId);
  fields("locations", locations);
  fields("expirationDateMillis", expirationDateMillis);
}

// parsedEntries has no name here: the cache observers fill it, from the raw entries or from what
// the cache holds.
void PlayableLocationsResponse::Describe(Engine::Fields& fields) { fields("collectionData", rawEntries); }

void PointBody::Describe(Engine::Fields& fields) {
  fields("latitude", latitude);
  fields("longitude", longitude);
}

void PlayableLocationBlacklistResponse::Describe(Engine::Fields& fields) {
  fields("rangeLevel", rangeLevel);
  fields("playableLocationBlacklist", blacklist);
}

void BlacklistEntry::Describe(Engine::Fields& fields) {
  fields("Distance", Distance);
  fields("CenterPoint", CenterPoint);
  fields("Blacklist", Blacklist);
}

void StorageItemEntry::Describe(Engine::Fields& fields) {
  fields("storageItemKey", itemKey);
  fields("version", version);
  fields("expirationTimeMillis", expirationTimeMillis);
  fields("content", content);
}

void StorageEntry::Describe(Engine::Fields& fields) {
  fields("latitude", latitude);
  fields("longitude", longitude);
  fields("storageItems", items);
}

void PlayableLocationStorageAroundResponse::Describe(Engine::Fields& fields) { fields("storages", storages); }

// This override replaces the one of PointBody, which has to be called for latitude and longitude
// to be described at all.
void PartnerPlayableLocationBody::Describe(Engine::Fields& fields) {
  PointBody::Describe(fields);
  fields("includedPartnerTypes", includedPartnerTypes);
}

void PartnerEntry::Describe(Engine::Fields& fields) {
  fields("playableLocationId", playableLocationId);
  fields("centerPoint", centerPoint);
  fields("partnerLogoId", partnerLogoId);
  fields("partnerLocalizationId", partnerLocalizationId);
  fields("partnerAddress", partnerAddress);
}

void PartnerPlayableLocationEntry::Describe(Engine::Fields& fields) {
  fields("partnerType", partnerType);
  fields("playableLocations", playableLocations);
}

void PartnerPlayableLocationResponse::Describe(Engine::Fields& fields) {
  fields("partnersPlayableLocations", partners);
}

// --- Requests

PlayableLocations::PlayableLocations(const std::vector<uint64_t>& cellIds)
    : WebServiceCall(Routes::Geoloc, HttpMethod::Get, "v3PlayableLocations") {
  Body->s2CellIds = cellIds;
  CancelInsteadOfQueue = true;
}

// Takes the pointer by value, so that the coroutine itself holds the request while it waits for
// Send. Cells are removed from the dictionary of this answer only; the cache has its own and keeps
// them.
Task<> PlayableLocations::SendAndFilter(Ptr<PlayableLocations> request) {
  co_await request->Send();
  if (!request->Continue() || !request->Response()) co_return;
  const Ptr<LocationBlacklist> blacklist = Provider::Resolve<LocationBlacklist>();
  auto& places = request->Response()->parsedEntries;
  // After a partial answer from the cache, PlayableLocationsWrite has put the full list back into
  // s2CellIds, so the cells that were not sent for are filtered too.
  for (const uint64_t cell : blacklist->IdentifyBlacklisted(request->Body->s2CellIds)) places.Remove(cell);
}

PlayableLocationBlacklist::PlayableLocationBlacklist(double latitude, double longitude)
    : WebServiceCall(Routes::Geoloc, HttpMethod::Get, "playableLocationBlacklist") {
  Body->latitude = latitude;
  Body->longitude = longitude;
  CancelInsteadOfQueue = true;
}

// Looks at the cache and not at the answer, because an answer that BlacklistRead gives is empty.
// The cache also holds the other regions told of, and Set gets them all at once. Without a cache
// entry LocationBlacklist stays as it was.
Task<> PlayableLocationBlacklist::SendAndSet(Ptr<PlayableLocationBlacklist> request) {
  co_await request->Send();
  if (!request->Continue()) co_return;
  const Ptr<CacheLibrary> library = Provider::Resolve<CacheLibrary>();
  const auto cache = library->Get<BlacklistCache>(TypeCacheKey::Make<BlacklistCache>());
  if (cache) Provider::Resolve<LocationBlacklist>()->Set(cache->Entries);
}

// The only one of the four calls that leaves CancelInsteadOfQueue as the base class has it.
PlayableLocationStorageAround::PlayableLocationStorageAround(const CenterPoint& position)
    : WebServiceCall(Routes::Geoloc, HttpMethod::Get, "playableLocationStorageAround") {
  Body->latitude = position.latitude;
  Body->longitude = position.longitude;
}

PartnerPlayableLocation::PartnerPlayableLocation(const CenterPoint& position,
                                                 const std::string& includedPartnerTypes)
    : WebServiceCall(Routes::Geoloc, HttpMethod::Get, "partnerPlayableLocation") {
  Body->latitude = position.latitude;
  Body->longitude = position.longitude;
  Body->includedPartnerTypes = includedPartnerTypes;
  CancelInsteadOfQueue = true;
}

// --- Services

GeolocInformation::GeolocInformation(const Ptr<Configuration>& configuration)
    : MaxCellId(configuration ? static_cast<int32_t>(configuration->TryGetInteger("MaxCellId").value_or(21))
                              : throw Engine::InvalidOperation("Configuration is absent")) {}

// A cell counts as listed if its parent at the level of a listed cell is that listed cell. With a
// listed cell of level 12 and a cell of level 15, the parent of the latter at level 12 is
// compared. The search stops at the first match, so a cell under several listed ones is still
// added once.
std::vector<uint64_t> LocationBlacklist::IdentifyBlacklisted(const std::vector<uint64_t>& cellIds) const {
  std::vector<uint64_t> found;
  for (const uint64_t cell : cellIds) {
    const bool isListed = std::ranges::any_of(_blacklist, [cell](uint64_t listed) {
      const int32_t level = GeometryHelper::GetLevel(listed);
      // The level is tested first, so GetParentId is not called with a negative one.
      return level >= 0 && GeometryHelper::GetParentId(cell, level) == listed;
    });
    if (isListed) found.push_back(cell);
  }
  return found;
}

// --- What may be asked

namespace {

// The bounds themselves pass, such as latitude 90 or longitude -180. NaN fails, since every
// comparison with it is false.
void ValidatePoint(const PointBody& body) {
  if (!CenterPoint::IsValid(body.latitude, body.longitude))
    throw Engine::FormatError(Format("Location ({0}, {1}) is invalid.", body.latitude, body.longitude));
}
// The three bodies made from a point share one check, but each has a function of its own type for
// its Validator below.
void ValidatePlayableLocationBlacklist(const PlayableLocationBlacklistBody& body) { ValidatePoint(body); }
void ValidatePlayableLocationStorageAround(const PlayableLocationStorageAroundBody& body) {
  ValidatePoint(body);
}
void ValidatePartnerPlayableLocation(const PartnerPlayableLocationBody& body) { ValidatePoint(body); }

// Goes from the cheap checks to the dear ones: the count is held against MaxCellId before the set
// is built, so the set stays small. With the default of 21, a request for 22 cells fails. The
// first fault found ends the check, and one bad cell refuses the whole request.
void ValidatePlayableLocations(const PlayableLocationsBody& body, GeolocInformation& information) {
  constexpr int32_t LEVEL = 15;
  const std::vector<uint64_t>& ids = body.s2CellIds;
  const auto count = static_cast<int32_t>(ids.size());
  if (ids.empty()) throw Engine::FormatError("s2CellIds is empty");
  if (count > information.MaxCellId)
    throw Engine::FormatError(
        Format("Too many s2CellIds (Max {0} Actual {1})", information.MaxCellId, count));
  // Counts the ids beyond the first of each value: for A, A, A, B the set has 2 members, so the
  // surplus is 4 - 2 = 2.
  const int32_t surplus = count - static_cast<int32_t>(std::set(ids.begin(), ids.end()).size());
  if (surplus > 0)
    throw Engine::FormatError(Format("Duplicates were found in s2CellIds ({0} duplicates)", surplus));
  for (const uint64_t id : ids) {
    // The id with all bits set is refused by itself, before GetLevel is asked about it.
    if (id == ~uint64_t(0)) throw Engine::FormatError("Location is invalid");
    const int32_t level = GeometryHelper::GetLevel(id);
    if (level != LEVEL) {
      throw Engine::FormatError(Format("S2CellId ({0}) level is invalid (Expected {1} Actual {2})",
                                       std::to_string(id), LEVEL, level));
    }
  }
}

const Validator<PlayableLocationBlacklistBody> BLACKLIST(&ValidatePlayableLocationBlacklist);
const Validator<PlayableLocationStorageAroundBody> STORAGE_AROUND(&ValidatePlayableLocationStorageAround);
const Validator<PartnerPlayableLocationBody> PARTNERS(&ValidatePartnerPlayableLocation);
const Validator<PlayableLocationsBody, GeolocInformation> LOCATIONS(&ValidatePlayableLocations);

}  // namespace

}  // namespace OrvexNet::Geoloc
