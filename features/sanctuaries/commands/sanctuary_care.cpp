#include "features/sanctuaries/commands/sanctuary_care.h"

#include "commands/rewards/reward_factory.h"
#include "core/logging/log_wrapper.h"
#include "core/params/parameters_validator.h"
#include "events/command_events.h"
#include "events/sanctuary_events.h"
#include "features/rewards/reward_ledger.h"
#include "features/sanctuaries/manager/sanctuary_manager.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

using Keys = TakeCareCreatureHelper;

namespace {

std::string MeaningOf(const std::string& result) {
  if (result == CommandResults::INVALID) return "Invalid";
  if (result == CommandResults::NOT_ENOUGH_RESOURCES) return "Not Enough Resource";
  if (result == CommandResults::OPERATION_ALREADY_PROCESSED) return "Operation Already Processed";
  if (result == CommandResults::FAIL_TO_GIVE_CARE) return "Fail to give caring";
  return "None";
}

std::string NameOfResource(int32_t resourceId) {
  for (const Engine::EnumerationName& name : NamesOf(SorvelResourceType())) {
    if (name.Number == resourceId) return std::string(name.Name);
  }
  return std::to_string(resourceId);
}

}  // namespace

// --- Asking for it

void TakeCareCreatureHelper::GiveCareToCreature(const Ptr<Parameters>& parameters) {
  if (!ValidateCaringParameters(parameters)) return;
  EventDelegate::OnExecuteCommand(CommandIds::SANCTUARY_TAKE_CARE_CREATURE, parameters);
}

bool TakeCareCreatureHelper::ValidateCaringParameters(const Ptr<Parameters>& parameters) {
  if (!parameters) {
    LogWrapper::LogError("TakeCareCreatureHelper: the parameters are unexpectedly null");
    return false;
  }
  return ParametersValidator::WarnIfAnyParamsMissing(
      *parameters,
      {CARE_PARAMETER_LAT, CARE_PARAMETER_LNG, CARE_PARAMETER_POINT_ID, CARE_PARAMETER_OWNER_ID,
       CARE_PARAMETER_CREATURE_ID, CARE_PARAMETER_RESOURCE_ID, CARE_PARAMETER_AMOUNT},
      "TakeCareCreatureHelper");
}

bool TakeCareCreatureHelper::HasEnoughCaringResourcePoints(int32_t caringResourceType) {
  if (CaringRules::KindOf(caringResourceType) != CaringType::Invalid)
    return GetCaringResourcePoints(caringResourceType) > 0;
  LogWrapper::LogError("HasEnoughCaringResourcePoints: Wrong currency type passed by parameter --> " +
                       NameOfResource(caringResourceType));
  return false;
}

int64_t TakeCareCreatureHelper::GetCaringResourcePoints(int32_t caringResourceType) {
  return ResourceManager::Instance().GetCurrencyAmount(caringResourceType);
}

// --- The command

void TakeCareCreature_Dispatcher::Fill(TakeCareCreature_Request& request) {
  SanctuaryManager::Instance().SetRequestingStorage(true);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  request.Lat = Arguments().getParam<std::string>(Keys::CARE_PARAMETER_LAT);
  request.Lng = Arguments().getParam<std::string>(Keys::CARE_PARAMETER_LNG);
  request.PointId = Arguments().getParam<std::string>(Keys::CARE_PARAMETER_POINT_ID);
  request.OwnerAccountId = Arguments().getParam<int64_t>(Keys::CARE_PARAMETER_OWNER_ID);
  request.CreatureGuid = Arguments().getParam<std::string>(Keys::CARE_PARAMETER_CREATURE_ID);
  request.CaringResourceId = Arguments().getParam<int32_t>(Keys::CARE_PARAMETER_RESOURCE_ID);
  request.Amount = Arguments().getParam<int64_t>(Keys::CARE_PARAMETER_AMOUNT);
  if (Arguments().hasParam(Keys::CARE_PARAMETER_IS_LOCAL_ACCESS))
    request.IsLocalAcces = Arguments().getParam<bool>(Keys::CARE_PARAMETER_IS_LOCAL_ACCESS);
}

void TakeCareCreature_Dispatcher::CommandCallBack(const Ptr<TakeCareCreature_Response>& response) {
  if (HasSucceeded(response) && response->CaringResourceId > 0) {
    LogWrapper::Log("Server response for taking care of the creature in the sanctuary");
    return EventDelegate::FireSanctuaryCareSucceededEvent(response->CaringResourceId);
  }
  if (!response) {
    LogWrapper::LogError("Caring returned a null answer!");
  } else if (HasSucceeded(response)) {
    LogWrapper::LogError("Oh oh, someone forgot to send us the Caring Resource Type Id...");
  } else {
    LogWrapper::Log("Response from Giving care: Failure with reason: " + response->Result + " --> " +
                    MeaningOf(response->Result));
  }
  // The server pushes nothing after a refusal: without this, the sanctuary would stay locked.
  SanctuaryManager::Instance().SetRequestingStorage(false);
  EventDelegate::FireSanctuaryCareFailedEvent();
}

// --- What it has brought

void TakeCareCreatureResult_Dispatcher::CommandCallBack(const Ptr<TakeCareCreatureResult_Response>& event) {
  if (event->CaringResourceId < 1 || event->CreatureGuid.empty() || event->Amount < 1) return;
  TypeAmount left;
  left.ResourceType = event->CaringResourceId;
  left.ResourceAmount = Keys::GetCaringResourcePoints(event->CaringResourceId) - event->Amount;
  ResourceManager::Instance().SetCurrencies({left});
  if (event->ProvidedCaringNeeds)
    PlayerSave::Instance().PlayerStatus->ProvidedCaringNeeds = *event->ProvidedCaringNeeds;

  const Reward::Rewards rewards = RewardFactory::CreateRewardsFrom(event->PlayerRewards);
  RewardLedger ledger;
  ledger.Expect(rewards);
  ledger.AddAll();
  if (rewards.empty()) {
    LogWrapper::LogWarning("No Sanctuary rewards received");
  } else {
    EventDelegate::FireSanctuaryReceivedCareRewardEvent(event->CaringResourceId, rewards,
                                                        event->SanctuaryPoints, event->SanctuaryLevel,
                                                        event->HasCareActionsLeft);
  }
  EventDelegate::FireSanctuaryGiveCareTrackingEvent(
      event->CreatureGuid, NameOfResource(event->CaringResourceId), rewards, event->SanctuaryPoints);
  EventDelegate::FireSanctuaryModification(event->SanctuaryPoints, event->SanctuaryLevel);
}

}  // namespace Zal
