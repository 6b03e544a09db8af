#include "core/setup/setup.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "commands/framework/define_command.h"
#include "commands/rewards/reward_factory.h"
#include "commands/sanctuaries/care_messages.h"
#include "commands/sanctuaries/save_messages.h"
#include "commands/sanctuaries/shared_messages.h"
#include "commands/sanctuaries/storage_messages.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/collection_events.h"
#include "events/sanctuary_events.h"
#include "features/rewards/collect.h"
#include "features/rewards/reward_ledger.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "map/world/spawns/radar_dino_controller.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

SanctuarySave& OwnSave() { return PlayerSave::Instance().Get<SanctuarySave>(); }

// --- The player's creatures that are away

void TakeOver(const GetSanctuarySave_Response& answer) {
  OwnSave().All = answer.DinosSave;
  // They can't be raised there.
  for (const auto& dino : OwnSave().SanctuaryDinos()) {
    const Ptr<Creature> creature = SanctuaryManager::GetOwnedCreatureFromSanctuaryCreature(*dino);
    if (creature && creature->Data && creature->IsEvolveReady())
      CallToActionHelper::RemoveEvolveCreature(*creature);
  }
}

void TakeOver(const SanctuaryCollectReturnedDinos_Response& answer) {
  for (const auto& dino : OwnSave().SanctuaryDinos()) {
    if (!dino->IsReadyToCollect() || !dino->IsOwnedByMe()) continue;
    dino->IsCollected = true;
    CallToActionHelper::RemoveReturningSanctuaryCreature(dino->CreatureId);
  }
  if (answer.DinosSave) OwnSave().All = *answer.DinosSave;
  EventDelegate::FireReloadRosterEvent();
  PopupManager::Instance().Close("PopupSanctuaryReturningCreatures");
  Collect(answer);
}

void TakeOver(const SetSanctuaryTutorialDone_Response& answer) {
  PlayerSave::Instance().PlayerStatus->IsSanctuaryTutorialCompleted = answer.IsCompleted;
  EventDelegate::FireSanctuaryTutorialStateChanged(answer.IsCompleted);
}

// --- How a sanctuary is now, after whatever was asked

void ShowFailure(const ISanctuaryFailureInfo& failure) {
  using Codes = SanctuaryFailureCodes;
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

void TakeOver(const SanctuaryStorageReceived_Response& told) {
  SanctuaryManager& manager = SanctuaryManager::Instance();
  if (PopupManager::IsValid()) PopupManager::Instance().Close(RadarDinoController::FOCUS_POPUP);
  manager.SetRequestingStorage(false);
  const bool isOk = told.Result == CommandResults::OK;
  EventDelegate::FireStorageReceivedEvent(told.SanctuaryObject, isOk);
  if (!isOk) return ShowFailure(told);
  if (told.GetActionType() != SanctuaryFailureCodes::ActionType::ACTION_ADD_DINO) return;
  manager.RefreshSanctuarySave();
  EventDelegate::FireSanctuaryAddedDinoEvent(manager.SanctuaryInVisit, told.AddedDino);
  FirebaseAnalyticsManager::TrackSelectContent("geolocation", "place_sanctuary_creature");
}

void TakeOver(const SanctuaryBatchStorageReceived_Response& told) {
  const bool isOk = told.Result == CommandResults::OK;
  if (isOk && told.SanctuaryObjectList) {
    EventDelegate::FireBatchStorageReceivedEvent(*told.SanctuaryObjectList, true);
  } else {
    EventDelegate::FireStorageReceivedEvent(nullptr, isOk);
  }
}

// --- Care

void TakeOver(const Ptr<TakeCareCreature_Response>& answer) {
  if (HasSucceeded(answer) && answer->CaringResourceId > 0)
    return EventDelegate::FireSanctuaryCareSucceededEvent(answer->CaringResourceId);
  // The server pushes nothing after a refusal: without this, the sanctuary would stay locked.
  SanctuaryManager::Instance().SetRequestingStorage(false);
  EventDelegate::FireSanctuaryCareFailedEvent();
}

std::string NameOfResource(int32_t resourceId) {
  for (const Engine::EnumerationName& name : NamesOf(SorvelResourceType())) {
    if (name.Number == resourceId) return std::string(name.Name);
  }
  return std::to_string(resourceId);
}

// The player has what care brings before anybody tells of it.
void TakeOver(const TakeCareCreatureResult_Response& told) {
  const int32_t item = told.CaringResourceId;
  if (item < 1 || told.CreatureGuid.empty() || told.Amount < 1) return;
  ResourceManager& resources = ResourceManager::Instance();
  resources.SetCurrencies({{item, resources.GetCurrencyAmount(item) - told.Amount}});
  if (told.ProvidedCaringNeeds)
    PlayerSave::Instance().PlayerStatus->ProvidedCaringNeeds = *told.ProvidedCaringNeeds;
  const Reward::Rewards rewards = RewardFactory::CreateRewardsFrom(told.PlayerRewards);
  const bool hasRoom = RewardLedger::HasRoomFor(rewards);
  RewardLedger ledger;
  ledger.Expect(rewards);
  ledger.AddAll();
  if (!hasRoom) ToasterNotificationCenter::Instance().Post("IDS_GENERIC_INVENTORY_LIMIT_REACHED");
  if (!rewards.empty())
    EventDelegate::FireSanctuaryReceivedCareRewardEvent(item, rewards, told.SanctuaryPoints,
                                                        told.SanctuaryLevel, told.HasCareActionsLeft);
  EventDelegate::FireSanctuaryGiveCareTrackingEvent(told.CreatureGuid, NameOfResource(item), rewards,
                                                    told.SanctuaryPoints);
  EventDelegate::FireSanctuaryModification(told.SanctuaryPoints, told.SanctuaryLevel);
}

// --- What an alliance shares

void TakeOver(const UpdateSharedSanctuaries_Response& told) {
  EventDelegate::FireUpdateSharedSanctuaries(told.Sanctuaries ? told.Sanctuaries
                                                              : New<GuildSharedSanctuaryList>());
}
void TakeOver(const SanctuaryIsShared_Response&) { EventDelegate::FireSanctuaryIsShared(); }

}  // namespace

const Setup SANCTUARIES([](Engine::World& world) {
  DefineCommand<GetSanctuarySave_Request>(world, &TakeOver);
  RaiseWithAnswers<GetSanctuarySave_Request>(world, &EventDelegate::FireSanctuarySaveRetrieved);
  DefineCommand<SanctuaryCollectReturnedDinos_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefineCommand<SetSanctuaryTutorialDone_Request>(world, &TakeOver);
  DefineCommand<SanctuaryRequestStorage_Request>(world,
                                                 {.NeedsPresentData = true, .Refused = Refusal::Unasked});
  DefineCommand<SanctuaryRequestBatchStorage_Request>(
      world, {.NeedsPresentData = true, .Refused = Refusal::Unasked});
  DefineCommand<SanctuaryAddDino_Request>(world);
  DefinePush<SanctuaryStorageReceived_Response>(world, &TakeOver);
  DefinePush<SanctuaryBatchStorageReceived_Response>(world, &TakeOver);
  DefineCommand<TakeCareCreature_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefinePush<TakeCareCreatureResult_Response>(world, &TakeOver);
  DefineCommand<GetSharedSanctuaryList_Request>(world);
  DefinePush<UpdateSharedSanctuaries_Response>(world, &TakeOver);
  DefinePush<SanctuaryIsShared_Response>(world, &TakeOver);
  FetchAtStartUp<GetSanctuarySave_Request>(world, StartUpSave::MayFail);
  Answer<&RunningGame::IsInSanctuary>(
      [](const std::string& species) { return SanctuaryManager::IsCreatureInSanctuary(species); });
});

}  // namespace Zal
