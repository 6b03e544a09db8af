// Scents: items that draw creatures near the player for a while. One works at a time, and the server keeps where it
// last drew some, so that they are there again after a restart.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/map/geo_parameters.h"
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
class ConsumePheromone_Dispatcher : public NetworkCommand<ConsumePheromone_Request> {
 public:
  explicit ConsumePheromone_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::CONSUME_PHEROMONE,
                       {.Repeated = RepeatedAnswers::HandleAfterStartUp}) {}

 protected:
  void Fill(ConsumePheromone_Request& request) override;
  void CommandCallBack(const Ptr<ConsumePheromone_Response>& response) override;
};

// Ends with EventDelegate::ActivatedPheromoneRetrieved.
class GetActivatedPheromone_Response : public Pheromone_Response {};
class GetActivatedPheromone_Request : public SfcRequestFor<GetActivatedPheromone_Response> {};
class GetActivatedPheromone_Dispatcher : public NetworkCommand<GetActivatedPheromone_Request> {
 public:
  explicit GetActivatedPheromone_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_ACTIVATED_PHEROMONE) {}

 protected:
  void CommandCallBack(const Ptr<GetActivatedPheromone_Response>& response) override;
};

// Tells where the scent has drawn creatures.
class UpdateActivatedPheromone_Response : public Pheromone_Response {};
class UpdateActivatedPheromone_Request : public CriticalRequest<UpdateActivatedPheromone_Response> {
 public:
  void Describe(Fields& fields) override;
  PheromoneSave Pheromone;  // without its activation time
};
class UpdateActivatedPheromone_Dispatcher : public NetworkCommand<UpdateActivatedPheromone_Request> {
 public:
  explicit UpdateActivatedPheromone_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::UPDATE_ACTIVATED_PHEROMONE,
                       {.Repeated = RepeatedAnswers::HandleAfterStartUp}) {}

 protected:
  void Fill(UpdateActivatedPheromone_Request& request) override;
  void CommandCallBack(const Ptr<UpdateActivatedPheromone_Response>& response) override;
};

}  // namespace Zal
