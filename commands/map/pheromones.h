// Scents: items that draw creatures near the player for a while. One works at a time, and the server keeps where it
// last drew some, so that they are there again after a restart.
#pragma once
#include "commands/framework/messages.h"
#include "commands/player/type_amount.h"
#include "data/framework/data_constants.h"  // in which places travel

namespace Zal {

// PlayerSave::Instance().Get<PheromoneSave>() is the scent that works at the moment. Times are in seconds since 1970.
class PheromoneSave {
 public:
  void Describe(Fields& fields);
  bool IsActive() const { return !Id.empty(); }
  // How analytics know it.
  std::string TrackingId() const;
  std::string Name() const;
  // Takes over where creatures were drawn last.
  void UpdateData(const PheromoneSave& other);

  std::string Id;  // of its PheromoneData; empty for none
  int32_t ActivationTime = 0;
  int64_t LastSpawnLat = 0, LastSpawnLng = 0;  // see DataConstants
  int32_t LastSpawnQty = 0;
  int32_t LastSpawnTime = 0;
  std::string LastSpawnTypes;  // separated by ","
};

class Pheromone_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<PheromoneSave> Pheromone;
};

// Uses up a scent from the inventory, in place of the one that works. Ends with EventDelegate::PheromoneConsumed, also
// when it was refused; then the event brings none.
class ConsumePheromone_Response : public Pheromone_Response {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> Resources;
};
class ConsumePheromone_Request : public CriticalRequest<ConsumePheromone_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string ResourceId;  // the item's GUID
  int64_t LastSpawnLat = 0, LastSpawnLng = 0;
};
class GetActivatedPheromone_Response : public Pheromone_Response {};
class GetActivatedPheromone_Request : public SfcRequestFor<GetActivatedPheromone_Response> {};
// Tells where the scent has drawn creatures.
class UpdateActivatedPheromone_Response : public Pheromone_Response {};
class UpdateActivatedPheromone_Request : public CriticalRequest<UpdateActivatedPheromone_Response> {
 public:
  void Describe(Fields& fields) override;
  PheromoneSave Pheromone;  // without its activation time
};
}  // namespace Zal
