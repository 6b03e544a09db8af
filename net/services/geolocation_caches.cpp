/*
 * Keeps the answers of the location services in the device's cache and unpacks the places that the
 * server sends compressed. Read observers answer a request from the cache or return null; for
 * places, a read may also shorten the request to the cells still missing, and the write observer
 * joins both parts again. The text of a cell goes from base64 through gzip to lines, and from
 * there to entries keyed by their smallest cell; PackLocations goes the other way. Caches declares
 * the cached types with their lifetimes and ties the observers to them.
 */
#include "net/services/geolocation_caches.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <zlib.h>

#include "base/support/base64.h"
#include "base/values/numbers.h"
#include "base/values/text.h"
#include "base/values/time.h"
#include "data/framework/multi_base64_stream.h"
#include "engine/core/log.h"

namespace OrvexNet::Geoloc {

using Engine::New;
using Engine::Ptr;
using Orvex::DateTime;
using Orvex::TimeSpan;

namespace {

constexpr int32_t FORMAT_VERSION = 2;
// StorageRead and StorageWrite must use the same level, or the key of one would not be found by
// the other.
constexpr int32_t STORAGE_LEVEL = 15;
constexpr size_t MOST_CELLS = 2000;
// 16 MiB of unpacked text for one cell, so that a small packed text cannot swell without bound.
constexpr size_t MAX_TEXT_SIZE = 16 << 20;

int64_t Now() { return DateTime::UtcNow().ToUnixMilliseconds(); }

// The whole text must be a decimal number that fits 64 bits. "12a" stops short of the end, "-1" is
// no unsigned number and 18446744073709551616 is one too large; all three give nullopt, as does an
// empty text.
std::optional<uint64_t> ToId(const std::string& text) {
  uint64_t id = 0;
  const char* const end = text.data() + text.size();
  const auto [place, error] = std::from_chars(text.data(), end, id);
  return error == std::errc() && place == end && !text.empty() ? std::optional(id) : std::nullopt;
}

// --- What the server packs

class Unzipper {
 public:
  Unzipper() {
    // Adding 16 to the window bits makes zlib expect a gzip header and trailer: 15 + 16 = 31.
    constexpr int GZIP = MAX_WBITS + 16;
    if (inflateInit2(&_state, GZIP) != Z_OK) throw std::bad_alloc();
  }
  ~Unzipper() { inflateEnd(&_state); }
  // A copy would share the zlib state behind the pointer in z_stream, and both destructors would
  // free it.
  Unzipper(const Unzipper&) = delete;
  Unzipper& operator=(const Unzipper&) = delete;

  // Reads one stream to its end. Nothing resets the state afterwards, so each text needs a new
  // Unzipper.
  std::string ReadAll(Zal::MultiBase64Stream packed) {
    std::string text;
    std::array<uint8_t, 8192> input, output;
    for (int result = Z_OK; result != Z_STREAM_END;) {
      if (_state.avail_in == 0) {
        _state.next_in = input.data();
        _state.avail_in = static_cast<uInt>(packed.Read(input));
      }
      _state.next_out = output.data();
      _state.avail_out = output.size();
      result = inflate(&_state, Z_NO_FLUSH);
      text.append(reinterpret_cast<const char*>(output.data()), output.size() - _state.avail_out);
      // Also ends the loop for a text that is cut off: once there is no more input, inflate makes
      // no progress and returns Z_BUF_ERROR, which is neither of the two good results.
      if ((result != Z_OK && result != Z_STREAM_END) || text.size() > MAX_TEXT_SIZE)
        throw Engine::FormatError("The places of a cell are damaged.");
    }
    return text;
  }

 private:
  z_stream _state{};
};

std::vector<std::string> SplitTypes(const std::string& types) {
  return types.empty() ? std::vector<std::string>() : Orvex::Split(types, ',');
}

// The columns are latitude, longitude, place id, types, prominence, biome types and object type.
// The first five must be there, the coordinates must be numbers, and a line that fails this gives
// null. A prominence that cannot be read becomes 0.
Ptr<ExpendedLocationEntry> ReadLine(const std::string& line) {
  const std::vector<std::string> fields = Orvex::Split(line, '\t');
  if (fields.size() < 5) return nullptr;
  const std::optional<double> latitude = Orvex::ParseReal(fields[0]), longitude = Orvex::ParseReal(fields[1]);
  if (!latitude || !longitude) return nullptr;
  auto entry = New<ExpendedLocationEntry>();
  entry->centerPoint = {*latitude, *longitude};
  entry->googlePlaceId = fields[2];
  entry->googleTypes = SplitTypes(fields[3]);
  entry->googleProminence = Orvex::ParseInteger(fields[4]).value_or(0);
  if (fields.size() < 6 || fields[5].empty()) return entry;
  entry->biomeType = SplitTypes(fields[5]);
  if (fields.size() != 7) return entry;
  // Casting there and back finds numbers beyond 32 bits: 4294967297 would turn into 1, differs,
  // and is left out.
  if (const auto type = Orvex::ParseInteger(fields[6]); type && int32_t(*type) == *type)
    entry->gameObjectType = static_cast<int32_t>(*type);
  return entry;
}

// Turns rawEntries into parsedEntries. Entries whose cell id is no number are skipped. A cell with
// an empty text still gets a header without places, so that the cache can answer for it until it
// expires.
void DeflateResponse(PlayableLocationsResponse& response) {
  response.parsedEntries.clear();
  for (const PlayableLocationRawEntry& raw : response.rawEntries) {
    const std::optional<uint64_t> cell = ToId(raw.s2CellId);
    if (!cell) continue;
    auto header = New<PlayableLocationHeader>();
    header->collectionWebResourceId = raw.collectionWebResourceId;
    header->s2CellId = *cell;
    header->expirationDateMillis = raw.expirationDateMillis;
    try {
      if (!raw.locations.empty())
        header->locations =
            SerializeLocationEntries(Unzipper().ReadAll(Zal::MultiBase64Stream({raw.locations})));
    } catch (const Engine::FormatError& error) {
      // The other cells are of use all the same.
      Engine::LogWarning("OrvexNet.Geolocation", raw.s2CellId + ": " + error.what());
      // The cell gets no header and so is not cached from this answer.
      continue;
    }
    response.parsedEntries[*cell] = header;
  }
}

// --- Observers. An entry of another class is as good as none.

template <class Cache>
Cache& CacheOf(CacheEntry& entry) {
  if (!entry.Object.As<Cache>()) entry.Object = New<Cache>();
  return *entry.Object.As<Cache>();
}

// Answers only if all cells are known and not expired. If A, B and C are asked for and only A is
// known, s2CellIds becomes B and C, allCellIds keeps A, B and C, and null is returned. If none is
// known, the body stays as it is.
CachedObject PlayableLocationsRead(const Ptr<PlayableLocationsBody>& body, CacheEntry& entry) {
  const auto cache = entry.Object.As<PlayableLocationsCache>();
  if (!cache) return nullptr;
  const int64_t now = Now();
  auto known = New<PlayableLocationsResponse>();
  std::vector<uint64_t> missing;
  for (const uint64_t cell : body->s2CellIds) {
    const auto* const header = cache->Entries.Find(cell);
    if (header && *header && (*header)->expirationDateMillis > now) {
      known->parsedEntries[cell] = *header;
    } else {
      missing.push_back(cell);
    }
  }
  if (known->parsedEntries.empty()) return nullptr;
  if (missing.empty()) return known;
  body->allCellIds = std::exchange(body->s2CellIds, missing);
  return nullptr;
}

// Stores what came and then completes the answer from the cache, so the caller sees the cells it
// first asked for. Answer and cache point to the same headers: a change to one shows in both.
bool PlayableLocationsWrite(const Ptr<PlayableLocationsBody>& body,
                            const Ptr<PlayableLocationsResponse>& response, CacheEntry& entry) {
  DeflateResponse(*response);
  auto& cached = CacheOf<PlayableLocationsCache>(entry).Entries;
  const int64_t now = Now();
  bool hasChanged = false;
  for (const auto& [cell, header] : response->parsedEntries) {
    if (header->expirationDateMillis <= now) continue;
    cached[cell] = header;
    hasChanged = true;
  }
  // Must come before the loop below, which would otherwise miss the cells that
  // PlayableLocationsRead took out. An empty allCellIds means that nothing was taken out.
  if (!body->allCellIds.empty()) body->s2CellIds = std::exchange(body->allCellIds, {});
  for (const uint64_t cell : body->s2CellIds) {
    if (const auto* const header = cached.Find(cell)) response->parsedEntries[cell] = *header;
  }
  return hasChanged;
}

bool PlayableLocationsCycle(CacheEntry& entry) {
  const auto cache = entry.Object.As<PlayableLocationsCache>();
  if (!cache) return false;
  const int64_t now = Now();
  Orvex::Dictionary<uint64_t, Ptr<PlayableLocationHeader>> kept;
  for (const auto& [cell, header] : cache->Entries) {
    if (header && header->expirationDateMillis > now) kept[cell] = header;
  }
  // The oldest go first.
  const size_t surplus = kept.size() > MOST_CELLS + 1 ? kept.size() - MOST_CELLS - 1 : 0;
  // Keys are gathered first so that nothing is removed while the dictionary is being walked. The
  // size was compared before subtracting, as size_t would wrap below zero. With 2005 live cells, 4
  // go and 2001 stay.
  std::vector<uint64_t> oldest;
  for (auto place = kept.begin(); oldest.size() < surplus; ++place) oldest.push_back(place->first);
  for (const uint64_t cell : oldest) kept.Remove(cell);
  // Comparing sizes is enough, since entries are only dropped here. It has to happen before kept
  // is moved from.
  const bool hasChanged = kept.size() != cache->Entries.size();
  cache->Entries = std::move(kept);
  return hasChanged;
}

CachedObject BlacklistRead(const Ptr<PlayableLocationBlacklistBody>& body, CacheEntry& entry) {
  const auto cache = entry.Object.As<BlacklistCache>();
  if (!cache) return nullptr;
  const CenterPoint point{body->latitude, body->longitude};
  const bool isKnown = std::ranges::any_of(cache->Entries, [&](const auto& region) {
    return GeometryHelper::DistanceInMeters(region.second.CenterPoint, point) < region.second.Distance;
  });
  if (!isKnown) return nullptr;
  // Left empty: it only says that the region is known. SendAndSet takes the lists from the cache.
  return New<PlayableLocationBlacklistResponse>();
}

// Files the list under the cell of rangeLevel around the point, replacing an earlier one for that
// region. An empty list is stored too, and makes the region known.
bool BlacklistWrite(const Ptr<PlayableLocationBlacklistBody>& body,
                    const Ptr<PlayableLocationBlacklistResponse>& response, CacheEntry& entry) {
  auto& cache = CacheOf<BlacklistCache>(entry);
  const uint64_t region = GeometryHelper::GetParentId(body->latitude, body->longitude, response->rangeLevel);
  BlacklistEntry blacklist;
  blacklist.CenterPoint = GeometryHelper::GetCenter(region);
  // The radius is the way to the centre of the next cell, cut to whole metres: 1234.7 becomes
  // 1234, and a point 1234.5 metres off is not covered.
  blacklist.Distance = static_cast<int32_t>(GeometryHelper::DistanceInMeters(
      blacklist.CenterPoint, GeometryHelper::GetCenter(GeometryHelper::GetNext(region))));
  for (const std::string& cell : response->blacklist) {
    if (const std::optional<uint64_t> id = ToId(cell)) blacklist.Blacklist.push_back(*id);
  }
  cache.Entries[region] = std::move(blacklist);
  return true;
}

// Points in the same cell of level 15 share one answer. An empty one counts as unknown.
CachedObject StorageRead(const Ptr<PlayableLocationStorageAroundBody>& body, CacheEntry& entry) {
  const auto cache = entry.Object.As<PlayableLocationStorageCache>();
  const auto* const storages =
      cache
          ? cache->Storages.Find(GeometryHelper::GetParentId(body->latitude, body->longitude, STORAGE_LEVEL))
          : nullptr;
  if (!storages || storages->empty()) return nullptr;
  auto response = New<PlayableLocationStorageAroundResponse>();
  response->storages = *storages;
  return response;
}

bool StorageWrite(const Ptr<PlayableLocationStorageAroundBody>& body,
                  const Ptr<PlayableLocationStorageAroundResponse>& response, CacheEntry& entry) {
  CacheOf<PlayableLocationStorageCache>(entry)
      .Storages[GeometryHelper::GetParentId(body->latitude, body->longitude, STORAGE_LEVEL)] =
      response->storages;
  return true;
}

CacheBehavior Lasting(LoadCondition condition, int32_t minutes, int32_t cycleMinutes = 0) {
  return {Persistence::Disk, Scope::Device, condition, TimeSpan::FromMinutes(minutes),
          TimeSpan::FromMinutes(cycleMinutes)};
}

}  // namespace

// Makes the form that DeflateResponse unpacks: gzip, then base64.
std::string PackLocations(const std::string& lines) {
  constexpr int GZIP = MAX_WBITS + 16, MEMORY = 8;
  z_stream state{};
  if (deflateInit2(&state, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GZIP, MEMORY, Z_DEFAULT_STRATEGY) != Z_OK)
    throw std::bad_alloc();
  // deflateBound gives the largest size the output can take, so one call of deflate finishes; the
  // surplus is cut off afterwards by total_out.
  std::vector<uint8_t> packed(deflateBound(&state, static_cast<uLong>(lines.size())));
  state.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(lines.data()));
  state.avail_in = static_cast<uInt>(lines.size());
  state.next_out = packed.data();
  state.avail_out = static_cast<uInt>(packed.size());
  deflate(&state, Z_FINISH);  // there is room for all of it
  packed.resize(state.total_out);
  deflateEnd(&state);
  return Orvex::ToBase64(packed);
}

// Stops at the first empty line and ignores what follows, while a line that ReadLine refuses is
// merely skipped. Of two places in the same smallest cell, the later one stays.
Orvex::Dictionary<uint64_t, Ptr<ExpendedLocationEntry>> SerializeLocationEntries(const std::string& text) {
  Orvex::Dictionary<uint64_t, Ptr<ExpendedLocationEntry>> entries;
  for (std::string line : Orvex::Split(text, '\n')) {
    if (line.ends_with('\r')) line.pop_back();
    if (line.empty()) break;
    if (const Ptr<ExpendedLocationEntry> entry = ReadLine(line))
      entries[GeometryHelper::GetCellId(entry->centerPoint.latitude, entry->centerPoint.longitude)] = entry;
  }
  return entries;
}

// Places are declared with 0 minutes because each header carries its own expiry, which the
// observers check; their cycle is 5 minutes. PartnerPlayableLocationResponse is cached as the
// answer itself and needs no observer.
CacheModule Caches() {
  return {
      {CacheableType::Of<PlayableLocationsCache>(Lasting(LoadCondition::OnSend, 0, 5), {FORMAT_VERSION}),
       CacheableType::Of<BlacklistCache>(Lasting(LoadCondition::OnSend, 10), {FORMAT_VERSION}),
       CacheableType::Of<PlayableLocationStorageCache>(Lasting(LoadCondition::OnThrottled, 5),
                                                       {FORMAT_VERSION}),
       CacheableType::Of<PartnerPlayableLocationResponse>(Lasting(LoadCondition::OnSend, 10))},
      {ObserverDeclaration::Read<PlayableLocationsResponse, PlayableLocationsCache>(&PlayableLocationsRead),
       ObserverDeclaration::Write<PlayableLocationsResponse, PlayableLocationsCache>(&PlayableLocationsWrite),
       ObserverDeclaration::Cycle<PlayableLocationsCache>(&PlayableLocationsCycle),
       ObserverDeclaration::Read<PlayableLocationBlacklistResponse, BlacklistCache>(&BlacklistRead),
       ObserverDeclaration::Write<PlayableLocationBlacklistResponse, BlacklistCache>(&BlacklistWrite),
       ObserverDeclaration::Read<PlayableLocationStorageAroundResponse, PlayableLocationStorageCache>(
           &StorageRead),
       ObserverDeclaration::Write<PlayableLocationStorageAroundResponse, PlayableLocationStorageCache>(
           &StorageWrite)}};
}

}  // namespace OrvexNet::Geoloc
