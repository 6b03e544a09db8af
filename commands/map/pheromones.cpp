#include "commands/map/pheromones.h"

#include "base/values/text.h"
#include "commands/framework/command_ids.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/settings/inventory_slots.h"

namespace Zal {

namespace {

const SfcCommand<ConsumePheromone_Request> CONSUME(CommandIds::CONSUME_PHEROMONE,
                                                   {.Critical = CriticalLevel::Low});
const SfcCommand<GetActivatedPheromone_Request> GET_ACTIVATED(CommandIds::GET_ACTIVATED_PHEROMONE);
const SfcCommand<UpdateActivatedPheromone_Request> UPDATE(CommandIds::UPDATE_ACTIVATED_PHEROMONE,
                                                          {.Critical = CriticalLevel::Low});

}  // namespace

// --- What is saved

void PheromoneSave::Describe(Fields& fields) {
  fields("id", Id, Optional{});
  fields("act", ActivationTime, Optional{});
  fields("lsl", LastSpawnLat, Optional{});
  fields("lsg", LastSpawnLng, Optional{});
  fields("lsq", LastSpawnQty, Optional{});
  fields("nst", LastSpawnTime, Optional{});
  fields("lst", LastSpawnTypes, Optional{});
}

std::string PheromoneSave::TrackingId() const {
  return Orvex::Format("{0}_{1}", RunningGame::Current().AccountId(), ActivationTime);
}

std::string PheromoneSave::Name() const {
  const Ptr<InventoryItem> item = DataManager::Instance().GetInventoryItemFromPheromoneGuid(Id);
  const auto resource = item ? item->ItemData.GetNoWarning() : nullptr;
  return resource ? resource->DevName : "";
}

void PheromoneSave::UpdateData(const PheromoneSave& other) {
  LastSpawnLat = other.LastSpawnLat;
  LastSpawnLng = other.LastSpawnLng;
  LastSpawnQty = other.LastSpawnQty;
  LastSpawnTime = other.LastSpawnTime;
  LastSpawnTypes = other.LastSpawnTypes;
}

void Pheromone_Response::Describe(Fields& fields) {
  fields("phrm", Pheromone, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- Using one

void ConsumePheromone_Response::Describe(Fields& fields) {
  fields("res", Resources, Optional{});
  Pheromone_Response::Describe(fields);
}

void ConsumePheromone_Request::Describe(Fields& fields) {
  fields("prid", ResourceId);
  fields("lsl", LastSpawnLat);
  fields("lsg", LastSpawnLng);
  CriticalRequest::Describe(fields);
}

// --- Which one works

void UpdateActivatedPheromone_Request::Describe(Fields& fields) {
  fields("id", Pheromone.Id);
  fields("lsl", Pheromone.LastSpawnLat);
  fields("lsg", Pheromone.LastSpawnLng);
  fields("lsq", Pheromone.LastSpawnQty);
  fields("nst", Pheromone.LastSpawnTime);
  fields("lst", Pheromone.LastSpawnTypes);
  CriticalRequest::Describe(fields);
}

}  // namespace Zal
