#include "features/sanctuaries/commands/sanctuary_storage.h"

#include "core/logging/log_wrapper.h"
#include "events/command_events.h"
#include "events/sanctuary_events.h"
#include "session/time/operation_uid_generator.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Keys = SanctuaryParameters;
using Codes = SanctuaryFailureCodes;

namespace {

const SfcCommand<SanctuaryRequestStorage_Request> REQUEST_STORAGE(CommandIds::SANCTUARY_REQUEST_STORAGE);
const SfcCommand<SanctuaryRequestBatchStorage_Request> REQUEST_BATCH(
    CommandIds::SANCTUARY_REQUEST_BATCH_STORAGE);
const SfcCommand<SanctuaryAddDino_Request> ADD_DINO(CommandIds::SANCTUARY_ADD_DINO_SEND);
const SfcServerMessage<SanctuaryStorageReceived_Response> RECEIVED(CommandIds::SANCTUARY_STORAGE_RECEIVED);
const SfcServerMessage<SanctuaryBatchStorageReceived_Response> BATCH_RECEIVED(
    CommandIds::SANCTUARY_BATCH_STORAGE_RECEIVED);

SanctuaryPlace PlaceOf(const SanctuaryObject& sanctuary) {
  return {sanctuary.SanctuaryLat, sanctuary.SanctuaryLng, sanctuary.PointId()};
}

void LogAnswer(const std::string& what, const Ptr<Command_Response_Results>& response) {
  if (HasSucceeded(response)) return LogWrapper::Log("Server ack " + what + " response successful");
  LogWrapper::LogError("Server ack " + what +
                       " response failed with: " + (response ? response->Result : "no answer"));
}

}  // namespace

void SanctuaryAction_Response::Describe(Fields& fields) {
  fields("sack", ActionType, Optional{});
  fields("saer", ErrorKey, Optional{});
  fields("err", FailureReason, Optional{});
  Command_Response_Results::Describe(fields);
}

void SanctuaryPlace::Describe(Fields& fields) {
  fields("slt", Lat);
  fields("sln", Lng);
  fields("sph", PointId);
}

// --- How it is

void SanctuaryRequestStorage_Request::Describe(Fields& fields) {
  fields("o", OperationUID);
  Place.Describe(fields);
  SfcRequestFor::Describe(fields);
}

void SanctuaryRequestStorage_Dispatcher::Fill(SanctuaryRequestStorage_Request& request) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.Place = PlaceOf(*Arguments().getParam<Ptr<SanctuaryObject>>(Keys::SANCTUARY));
}

void SanctuaryRequestStorage_Dispatcher::CommandCallBack(
    const Ptr<SanctuaryRequestStorage_Response>& response) {
  LogAnswer("Sanctuary Request Storage", response);
  // Nothing is pushed after a refusal: the next request may go out.
  if (!HasSucceeded(response)) SanctuaryManager::Instance().SetRequestingStorage(false);
  const auto callback = Arguments().getParam<std::function<void(bool)>>(Keys::CALLBACK);
  if (callback) callback(bool(response));
}

void SanctuaryRequestBatchStorage_Request::Describe(Fields& fields) {
  fields("o", OperationUID);
  fields("ids", StorageIds);
  SfcRequestFor::Describe(fields);
}

void SanctuaryRequestBatchStorage_Dispatcher::Fill(SanctuaryRequestBatchStorage_Request& request) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.StorageIds = Arguments().getParam<std::string>(Keys::SANCTUARY);
}

void SanctuaryRequestBatchStorage_Dispatcher::CommandCallBack(
    const Ptr<SanctuaryRequestBatchStorage_Response>& response) {
  LogAnswer("Sanctuary Request Batch Storage", response);
}

// --- Leaving a creature

void SanctuaryAddDino_Request::Describe(Fields& fields) {
  fields("o", OperationUID);
  Place.Describe(fields);
  fields("cid", CreatureId);
  fields("clv", CreatureLevel);
  fields("eci", EnclosureIndex);
  fields("ilo", IsLocalAcces);
  SfcRequestFor::Describe(fields);
}

Ptr<OrvexNet::SfcRequest> SanctuaryAddDino_Dispatcher::GetCommand() {
  const bool hasCreature = Arguments().hasParam(Keys::CREATURE_TO_ADD) &&
                           Arguments().getParam<Ptr<Creature>>(Keys::CREATURE_TO_ADD);
  return hasCreature ? NetworkCommand::GetCommand() : nullptr;
}

void SanctuaryAddDino_Dispatcher::Fill(SanctuaryAddDino_Request& request) {
  const auto sanctuary = Arguments().getParam<Ptr<SanctuaryObject>>(Keys::SANCTUARY);
  const auto creature = Arguments().getParam<Ptr<Creature>>(Keys::CREATURE_TO_ADD);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.Place = PlaceOf(*sanctuary);
  request.CreatureId = creature->CreatureDataId;
  request.CreatureLevel = creature->Level;
  request.EnclosureIndex = Arguments().getParam<int32_t>(Keys::ENCLOSURE_INDEX);
  request.IsLocalAcces = sanctuary->IsLocalAcces;
}

void SanctuaryAddDino_Dispatcher::CommandCallBack(const Ptr<SanctuaryAddDino_Response>& response) {
  LogAnswer("add dino to sanctuary", response);
}

// --- What came of it

void SanctuaryStorageReceived_Response::Describe(Fields& fields) {
  fields("stim", SanctuaryObject, Optional{});
  fields("sack", ActionType, Optional{});
  fields("sdsa", AddedDino, Optional{});
  fields("saer", ErrorKey, Optional{});
  fields("err", FailureReason, Optional{});
  CommandEventsResults::Describe(fields);
}

void SanctuaryStorageReceived_Dispatcher::CommandCallBack(
    const Ptr<SanctuaryStorageReceived_Response>& event) {
  SanctuaryManager& manager = SanctuaryManager::Instance();
  if (PopupManager::IsValid()) PopupManager::Instance().Close("PopupRadarDinoFocus");
  manager.SetRequestingStorage(false);
  const bool isOk = event->Result == CommandResults::OK;
  EventDelegate::FireStorageReceivedEvent(event->SanctuaryObject, isOk);
  if (!isOk) return Codes::HandleSanctuaryFailureResponse(*event);
  if (event->GetActionType() != Codes::ActionType::ACTION_ADD_DINO) return;
  manager.RefreshSanctuarySave();
  EventDelegate::FireSanctuaryAddedDinoEvent(manager.SanctuaryInVisit, event->AddedDino);
}

void SanctuaryBatchStorageReceived_Response::Describe(Fields& fields) {
  fields("sancl", SanctuaryObjectList, Optional{});
  CommandEventsResults::Describe(fields);
}

void SanctuaryBatchStorageReceived_Dispatcher::CommandCallBack(
    const Ptr<SanctuaryBatchStorageReceived_Response>& event) {
  const bool isOk = event->Result == CommandResults::OK;
  if (isOk && event->SanctuaryObjectList) {
    EventDelegate::FireBatchStorageReceivedEvent(*event->SanctuaryObjectList, true);
  } else {
    EventDelegate::FireStorageReceivedEvent(nullptr, isOk);
  }
}

}  // namespace Zal
