// What the device keeps of the places around the player.
#pragma once
#include "engine/fields/fields.h"
#include "net/services/geolocation.h"

namespace OrvexNet::Geoloc {

struct PlayableLocationsCache : Engine::Object {
  void Describe(Engine::Fields& fields) override { fields("Entries", Entries); }
  Orvex::Dictionary<uint64_t, Engine::Ptr<PlayableLocationHeader>> Entries;  // by cell
};

struct BlacklistCache : Engine::Object {
  void Describe(Engine::Fields& fields) override { fields("Entries", Entries); }
  BlacklistEntries Entries;  // by region
};

struct PlayableLocationStorageCache : Engine::Object {
  void Describe(Engine::Fields& fields) override { fields("Storages", Storages); }
  Orvex::Dictionary<uint64_t, std::vector<StorageEntry>> Storages;  // by cell of level 15
};

// How the lines of a cell's places travel, for whoever tells them.
std::string PackLocations(const std::string& lines);
// What the lines of a cell's places mean; those that mean nothing are passed over.
Orvex::Dictionary<uint64_t, Engine::Ptr<ExpendedLocationEntry>> SerializeLocationEntries(
    const std::string& text);

CacheModule Caches();

}  // namespace OrvexNet::Geoloc
