#include "features/sanctuaries/commands/sanctuary_save.h"

#include "core/logging/log_wrapper.h"
#include "events/collection_events.h"
#include "events/sanctuary_events.h"
#include "features/rewards/collect.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "session/player/player_save.h"
#include "session/time/operation_uid_generator.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

using Keys = SanctuaryParameters;

namespace {

SanctuarySave& Save() { return PlayerSave::Instance().Get<SanctuarySave>(); }

// Creatures that are away can't be raised.
void RemoveEvolveBadges() {
  for (const auto& dino : Save().SanctuaryDinos()) {
    const Ptr<Creature> creature = SanctuaryManager::GetOwnedCreatureFromSanctuaryCreature(*dino);
    if (creature && creature->Data && creature->IsEvolveReady())
      CallToActionHelper::RemoveEvolveCreature(*creature);
  }
}

void TakeBackReturned() {
  for (const auto& dino : Save().SanctuaryDinos()) {
    if (!dino->IsReadyToCollect() || !dino->IsOwnedByMe()) continue;
    dino->IsCollected = true;
    CallToActionHelper::RemoveReturningSanctuaryCreature(dino->CreatureId);
  }
}

}  // namespace

// --- Who is away

void GetSanctuarySave_Dispatcher::CommandCallBack(const Ptr<GetSanctuarySave_Response>& response) {
  if (response && response->Ok && !response->DinosSave.empty()) {
    Save().All = response->DinosSave;
    RemoveEvolveBadges();
  }
  EventDelegate::FireSanctuarySaveRetrieved(response);
}

// --- Who is back

void SanctuaryCollectReturnedDinos_Dispatcher::Fill(SanctuaryCollectReturnedDinos_Request& request) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void SanctuaryCollectReturnedDinos_Dispatcher::CommandCallBack(
    const Ptr<SanctuaryCollectReturnedDinos_Response>& response) {
  if (!response || !response->Ok) return;
  TakeBackReturned();
  if (response->DinosSave) Save().All = *response->DinosSave;
  EventDelegate::FireReloadRosterEvent();
  PopupManager::Instance().Close("PopupSanctuaryReturningCreatures");
  Collect(*response);
}

// --- The tutorial

Ptr<OrvexNet::SfcRequest> SetSanctuaryTutorialDone_Dispatcher::GetCommand() {
  if (Arguments().hasParam(Keys::IS_TUTORIAL)) return NetworkCommand::GetCommand();
  LogWrapper::LogError("SetSanctuaryTutorialDone_Dispatcher missing parameters");
  return nullptr;
}

void SetSanctuaryTutorialDone_Dispatcher::Fill(SetSanctuaryTutorialDone_Request& request) {
  request.IsCompleted = Arguments().getParam<bool>(Keys::IS_TUTORIAL);
}

void SetSanctuaryTutorialDone_Dispatcher::CommandCallBack(
    const Ptr<SetSanctuaryTutorialDone_Response>& response) {
  if (!HasSucceeded(response))
    return LogWrapper::LogError("Error occurred with serverResponse as Set Sanctuary Tutorial Done response");
  LogWrapper::Log("Server Acknowledge Set Sanctuary Tutorial Done Response");
  PlayerSave::Instance().PlayerStatus->IsSanctuaryTutorialCompleted = response->IsCompleted;
  EventDelegate::FireSanctuaryTutorialStateChanged(response->IsCompleted);
}

}  // namespace Zal
