#include "features/sanctuaries/commands/sanctuary_storage.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "events/command_events.h"
#include "events/sanctuary_events.h"
#include "session/time/operation_uid_generator.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Keys = SanctuaryParameters;
using Codes = SanctuaryFailureCodes;

namespace {

SanctuaryPlace PlaceOf(const SanctuaryObject& sanctuary) {
  return {sanctuary.SanctuaryLat, sanctuary.SanctuaryLng, sanctuary.PointId()};
}

void LogAnswer(const std::string& what, const Ptr<Command_Response_Results>& response) {
  if (HasSucceeded(response)) return LogWrapper::Log("Server ack " + what + " response successful");
  LogWrapper::LogError("Server ack " + what +
                       " response failed with: " + (response ? response->Result : "no answer"));
}

void ShowFailure(const ISanctuaryFailureInfo& failure) {
  LogWrapper::LogError(failure.GetFormatFailureResponse());
  ToasterNotificationCenter& toaster = ToasterNotificationCenter::Instance();
  switch (Codes::ConvertStringSorvelFailureReasonToEnum(failure.GetFailureReason())) {
    case Codes::SorvelFailureReason::UNKNOWN_REASON:
      return toaster.Post(Codes::FailureErrorKeyToString(failure.GetErrorCode()));
    case Codes::SorvelFailureReason::RATE_LIMITER_EXCEEDED:
      return toaster.PostLocalizedText(Localize("IDS_SANCTUARY_RATE_LIMIT_GENERIC", {"1"}));
    default:
      return toaster.PostLocalizedText(failure.GetFailureReason());
  }
}

}  // namespace

// --- How it is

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

void SanctuaryRequestBatchStorage_Dispatcher::Fill(SanctuaryRequestBatchStorage_Request& request) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.StorageIds = Arguments().getParam<std::string>(Keys::SANCTUARY);
}

void SanctuaryRequestBatchStorage_Dispatcher::CommandCallBack(
    const Ptr<SanctuaryRequestBatchStorage_Response>& response) {
  LogAnswer("Sanctuary Request Batch Storage", response);
}

// --- Leaving a creature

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

void SanctuaryStorageReceived_Dispatcher::CommandCallBack(
    const Ptr<SanctuaryStorageReceived_Response>& event) {
  SanctuaryManager& manager = SanctuaryManager::Instance();
  if (PopupManager::IsValid()) PopupManager::Instance().Close("PopupRadarDinoFocus");
  manager.SetRequestingStorage(false);
  const bool isOk = event->Result == CommandResults::OK;
  EventDelegate::FireStorageReceivedEvent(event->SanctuaryObject, isOk);
  if (!isOk) return ShowFailure(*event);
  if (event->GetActionType() != Codes::ActionType::ACTION_ADD_DINO) return;
  manager.RefreshSanctuarySave();
  EventDelegate::FireSanctuaryAddedDinoEvent(manager.SanctuaryInVisit, event->AddedDino);
  FirebaseAnalyticsManager::TrackSelectContent("geolocation", "place_sanctuary_creature");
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
