// A sanctuary as it is at the moment: its enclosures, and the creatures that players have left there for a while. The
// server tells it, and keeps it in the same form. It is known by its coordinates, which travel as texts and are never
// written anew. Times are in seconds since 1970.
#pragma once
#include <string>
#include <vector>

#include "data/records/creatures/creature_static_data.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"
#include "engine/fields/fields.h"
#include "events/sanctuary_access.h"
#include "map/geo/orv_lat_lng.h"

namespace OrvexNet::Geoloc {
struct StorageItemEntry;
}

namespace Zal {

// A creature that somebody has left in a sanctuary. It leaves when its time is over, or when the sanctuary closes.
class SanctuaryDinoObject : public Engine::Object {
 public:
  void Describe(Engine::Fields& fields) override;

  std::string CreatureId;  // its species
  int32_t StorageId = 0;
  int64_t CreaturePlacementTimeSeconds = 0;
  int64_t SanctuaryActivationTime = 0;
  std::string CreatureSanctuaryLat, CreatureSanctuaryLng;
  bool IsCollected = false;  // its owner has it back
  int64_t CreatureLevel = 0;
  int64_t CreatureOwnerId = 0;
  int64_t CreatureMetaScore = 0;  // how strong it is
  std::string SkinId;

  int64_t GetReleaseTime() const;
  bool IsReleased() const;
  bool IsReadyToCollect() const { return IsReleased() && !IsCollected; }
  int64_t GetStayTimeInSecond() const { return GetReleaseTime() - CreaturePlacementTimeSeconds; }
  // What it brings home, the more the longer it stays.
  int32_t GetEndOfDurationDnaRewardAmount() const;
  bool IsOwnedByMe() const;
  bool IsSameAs(const SanctuaryDinoObject& other) const {
    return CreatureId == other.CreatureId && CreatureOwnerId == other.CreatureOwnerId;
  }
  // None for a species that the game no longer has.
  Engine::Ptr<CreatureStaticData> Species() const;
};

class SanctuaryEnclosureObject : public Engine::Object {
 public:
  void Describe(Engine::Fields& fields) override;

  int32_t EnclosureIndex = 0;
  // Those that are still there. The others are forgotten.
  std::vector<Engine::Ptr<SanctuaryDinoObject>>& DinosList();

 private:
  std::vector<Engine::Ptr<SanctuaryDinoObject>> _dinosList;
};

class SanctuaryObject : public Engine::Object {
 public:
  SanctuaryObject() = default;
  // One that nobody has opened yet.
  SanctuaryObject(double latitude, double longitude);
  SanctuaryObject(std::string latitude, std::string longitude)
      : SanctuaryLat(std::move(latitude)), SanctuaryLng(std::move(longitude)) {}
  // As it lies in the map's storage.
  explicit SanctuaryObject(const OrvexNet::Geoloc::StorageItemEntry& entry);
  void Describe(Engine::Fields& fields) override;

  int64_t SanctuaryActivationTime = 0;
  int64_t SanctuaryPoints = 0;
  std::string SanctuaryLat, SanctuaryLng;
  std::vector<Engine::Ptr<SanctuaryEnclosureObject>> EnclosuresList;

  // How this player came here; not part of what the server tells.
  bool IsLocalAcces = true;
  SanctuaryAccessType AccesType = SanctuaryAccessType::Local;

  OrvLatLng Where() const;
  uint64_t PointIdAsUlong() const;
  std::string PointId() const { return std::to_string(PointIdAsUlong()); }
  uint64_t CellId() const;  // the large one around it

  int64_t GetDeactivationTime() const;
  bool IsActive() const;
  float GetRemainingActiveTime() const;

  std::vector<Engine::Ptr<SanctuaryDinoObject>> GetDinoList() const;
  bool HasCreature() const { return !GetDinoList().empty(); }
  bool HasMyOwnCreature() const { return GetCurrentPlayerCreatureCount() > 0; }
  int32_t GetCurrentPlayerCreatureCount() const;
  // 0 for an enclosure that there isn't.
  int32_t GetEnclosureDinoCount(int32_t enclosureIndex) const;
};

// PlayerSave::Instance().Get<SanctuarySave>(): the player's own creatures that live in sanctuaries.
struct SanctuarySave {
  using Dinos = std::vector<Engine::Ptr<SanctuaryDinoObject>>;
  Dinos All;
  // Without those that he has back.
  Dinos SanctuaryDinos() const;
  // None for a species that isn't away.
  Engine::Ptr<SanctuaryDinoObject> Find(const std::string& species) const;
};

}  // namespace Zal
