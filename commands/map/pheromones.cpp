#include "commands/map/pheromones.h"

#include "base/values/text.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/settings/inventory_slots.h"
#include "events/map_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

using Keys = GeoInputCommandParameters;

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
  LastSpawnLat = other.LastSpawnLat, LastSpawnLng = other.LastSpawnLng;
  LastSpawnQty = other.LastSpawnQty, LastSpawnTime = other.LastSpawnTime;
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

void ConsumePheromone_Dispatcher::Fill(ConsumePheromone_Request& request) {
  request.ResourceId = Arguments().getParam<std::string>(Keys::PHEROMONE_RESOURCE_ID);
  request.LastSpawnLat = Arguments().getParam<int64_t>(Keys::CURRENT_SPAWN_LAT);
  request.LastSpawnLng = Arguments().getParam<int64_t>(Keys::CURRENT_SPAWN_LNG);
}

void ConsumePheromone_Dispatcher::CommandCallBack(const Ptr<ConsumePheromone_Response>& response) {
  if (!HasSucceeded(response) || !response->Pheromone) {
    if (response) LogResult(CommandId, response->Result);
    return EventDelegate::FirePheromoneConsumed(nullptr);
  }
  PlayerSave::Instance().Set(*response->Pheromone);
  if (!response->Resources.empty()) ResourceManager::Instance().SetCurrencies(response->Resources);
  EventDelegate::FirePheromoneConsumed(Engine::New<PheromoneSave>(*response->Pheromone));
}

// --- Which one works

void GetActivatedPheromone_Dispatcher::CommandCallBack(const Ptr<GetActivatedPheromone_Response>& response) {
  if (HasSucceeded(response)) PlayerSave::Instance().Set(response->Pheromone.value_or(PheromoneSave()));
  EventDelegate::FireActivatedPheromoneRetrieved(response);
}

void UpdateActivatedPheromone_Request::Describe(Fields& fields) {
  fields("id", Pheromone.Id);
  fields("lsl", Pheromone.LastSpawnLat);
  fields("lsg", Pheromone.LastSpawnLng);
  fields("lsq", Pheromone.LastSpawnQty);
  fields("nst", Pheromone.LastSpawnTime);
  fields("lst", Pheromone.LastSpawnTypes);
  CriticalRequest::Describe(fields);
}

void UpdateActivatedPheromone_Dispatcher::Fill(UpdateActivatedPheromone_Request& request) {
  PheromoneSave& pheromone = request.Pheromone;
  pheromone.Id = Arguments().getParam<std::string>(Keys::PHEROMONE_ID);
  pheromone.LastSpawnLat = Arguments().getParam<int64_t>(Keys::CURRENT_SPAWN_LAT);
  pheromone.LastSpawnLng = Arguments().getParam<int64_t>(Keys::CURRENT_SPAWN_LNG);
  pheromone.LastSpawnQty = Arguments().getParam<int32_t>(Keys::CURRENT_SPAWN_QTY);
  pheromone.LastSpawnTime = Arguments().getParam<int32_t>(Keys::CURRENT_SPAWN_TIME);
  pheromone.LastSpawnTypes = Arguments().getParam<std::string>(Keys::LAST_SPAWN_TYPES);
}

void UpdateActivatedPheromone_Dispatcher::CommandCallBack(
    const Ptr<UpdateActivatedPheromone_Response>& response) {
  if (!HasSucceeded(response)) {
    if (response) LogResult(CommandId, response->Result);
    return;
  }
  PheromoneSave& active = PlayerSave::Instance().Get<PheromoneSave>();
  if (response->Pheromone && active.IsActive() && active.Id == response->Pheromone->Id)
    active.UpdateData(*response->Pheromone);
}

}  // namespace Zal
