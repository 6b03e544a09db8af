// What the web services tell of the places around a point: where the game may put something, and what players left
// there. Cells are those of the S2 geometry, by their 64-bit ids.
#pragma once
#include "base/json/json_field.h"
#include "base/values/dictionary.h"
#include "net/runtime/framework.h"
#include "net/webservices/web_service_request.h"

namespace OrvexNet {
class Configuration;
}

namespace OrvexNet::Geoloc {

struct CenterPoint {
  void Describe(Engine::Fields& fields);
  // Closer together than any two places.
  bool operator==(const CenterPoint& other) const {
    return std::abs(latitude - other.latitude) < 1e-8 && std::abs(longitude - other.longitude) < 1e-8;
  }
  static bool IsValid(double latitude, double longitude) {
    return latitude >= -90 && latitude <= 90 && longitude >= -180 && longitude <= 180;
  }

  double latitude = 0, longitude = 0;  // degrees
};

struct GeometryHelper {
  // The smallest cell around a point, and that of a level.
  static uint64_t GetCellId(double latitude, double longitude);
  static uint64_t GetParentId(double latitude, double longitude, int32_t level);
  static uint64_t GetParentId(uint64_t cellId, int32_t level);
  static int32_t GetLevel(uint64_t cellId);
  static CenterPoint GetCenter(uint64_t cellId);
  // The following cell of the same level, which is mostly a neighbour.
  static uint64_t GetNext(uint64_t cellId);
  static double DistanceInMeters(const CenterPoint& from, const CenterPoint& to);
};

// --- Places

struct ExpendedLocationEntry : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  CenterPoint centerPoint;
  std::string googlePlaceId;
  std::vector<std::string> googleTypes;
  int64_t googleProminence = 0;
  std::vector<std::string> biomeType;
  std::optional<int32_t> gameObjectType;
};

struct PlayableLocationHeader : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int64_t collectionWebResourceId = 0;
  uint64_t s2CellId = 0;
  // By the smallest cell around each.
  Orvex::Dictionary<uint64_t, Engine::Ptr<ExpendedLocationEntry>> locations;
  int64_t expirationDateMillis = 0;
};

struct PlayableLocationsBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<uint64_t> s2CellIds;
  // All that were asked for, while the cache has answered for some. Never sent.
  std::vector<uint64_t> allCellIds;
};

struct PlayableLocationRawEntry {
  void Describe(Engine::Fields& fields);
  int64_t collectionWebResourceId = 0;
  std::string s2CellId;   // decimal
  std::string locations;  // a line for each place, compressed
  int64_t expirationDateMillis = 0;
};

struct PlayableLocationsResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<PlayableLocationRawEntry> rawEntries;
  // What the entries mean, by cell.
  Orvex::Dictionary<uint64_t, Engine::Ptr<PlayableLocationHeader>> parsedEntries;
};

// The places of some cells of level 15.
class PlayableLocations : public WebServiceCall<PlayableLocationsBody, PlayableLocationsResponse> {
 public:
  explicit PlayableLocations(const std::vector<uint64_t>& cellIds = {});
  // Without the cells in which nothing may stand.
  static Engine::Task<> SendAndFilter(Engine::Ptr<PlayableLocations> request);
};

// --- Cells in which nothing may stand

struct PointBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  double latitude = 0, longitude = 0;
};
struct PlayableLocationBlacklistBody : PointBody {};

struct PlayableLocationBlacklistResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  int32_t rangeLevel = 0;              // of the region that the list is about
  std::vector<std::string> blacklist;  // decimal ids
};

struct BlacklistEntry {
  void Describe(Engine::Fields& fields);
  int32_t Distance = 0;  // metres around the point for which the entry holds
  Geoloc::CenterPoint CenterPoint;
  std::vector<uint64_t> Blacklist;
};
using BlacklistEntries = Orvex::Dictionary<uint64_t, BlacklistEntry>;

// Those of all regions that the server has told of.
class LocationBlacklist {
 public:
  void Set(const BlacklistEntries& entries);
  // Those that lie in one of the cells, in their order.
  std::vector<uint64_t> IdentifyBlacklisted(const std::vector<uint64_t>& cellIds) const;

 private:
  std::vector<uint64_t> _blacklist;
};

class PlayableLocationBlacklist
    : public WebServiceCall<PlayableLocationBlacklistBody, PlayableLocationBlacklistResponse> {
 public:
  explicit PlayableLocationBlacklist(double latitude = 0, double longitude = 0);
  static Engine::Task<> SendAndSet(Engine::Ptr<PlayableLocationBlacklist> request);
};

// --- What players left at places

// How the keys of sanctuaries begin, by the service that knows their places.
struct PlayableLocationConst {
  static constexpr const char *SANCTUARY_PREFIX_KEY = "sa_", *OTHER_SANCTUARY_PREFIX_KEY = "sc_";
};
struct StorageItemEntry {
  void Describe(Engine::Fields& fields);
  bool IsSanctuary() const {
    return itemKey.starts_with(PlayableLocationConst::SANCTUARY_PREFIX_KEY) ||
           itemKey.starts_with(PlayableLocationConst::OTHER_SANCTUARY_PREFIX_KEY);
  }
  std::string itemKey;
  int64_t version = 0, expirationTimeMillis = 0;
  // Handed on as it is.
  Orvex::JsonValue content;
};
struct StorageEntry {
  void Describe(Engine::Fields& fields);
  double latitude = 0, longitude = 0;
  std::vector<StorageItemEntry> items;
};
struct PlayableLocationStorageAroundBody : PointBody {};
struct PlayableLocationStorageAroundResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<StorageEntry> storages;
};

class PlayableLocationStorageAround
    : public WebServiceCall<PlayableLocationStorageAroundBody, PlayableLocationStorageAroundResponse> {
 public:
  explicit PlayableLocationStorageAround(const CenterPoint& position = {});
};

// --- Places of partners

struct PartnerPlayableLocationBody : PointBody {
  void Describe(Engine::Fields& fields) override;
  std::string includedPartnerTypes;  // joined with ","
};
struct PartnerEntry : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string playableLocationId;
  CenterPoint centerPoint;
  std::optional<int32_t> partnerLogoId, partnerLocalizationId;
  std::string partnerAddress;
};
struct PartnerPlayableLocationEntry {
  void Describe(Engine::Fields& fields);
  std::string partnerType;
  std::vector<Engine::Ptr<PartnerEntry>> playableLocations;
};
struct PartnerPlayableLocationResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::vector<PartnerPlayableLocationEntry> partners;
};

class PartnerPlayableLocation
    : public WebServiceCall<PartnerPlayableLocationBody, PartnerPlayableLocationResponse> {
 public:
  explicit PartnerPlayableLocation(const CenterPoint& position = {},
                                   const std::string& includedPartnerTypes = {});
};

// How many cells a request may name.
struct GeolocInformation {
  explicit GeolocInformation(const Engine::Ptr<Configuration>& configuration);
  const int32_t MaxCellId;
};

}  // namespace OrvexNet::Geoloc
