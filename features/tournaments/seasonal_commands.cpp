#include "features/tournaments/seasonal_commands.h"

#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_factory.h"
#include "core/logging/log_wrapper.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/battle_tab_events.h"
#include "events/match_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

namespace {

constexpr auto CRESTS = static_cast<int32_t>(SorvelResourceType::BrawlCoins);

// Only currencies; other rewards wait for their own screens.
void AddCurrencies(const Reward::Rewards& rewards) {
  for (const auto& reward : rewards) {
    const auto currency = reward.As<RewardCurrency>();
    const auto resource = currency ? currency->GetResource() : nullptr;
    if (!resource) continue;
    TypeAmount total;
    total.ResourceType = resource->TypeId;
    total.ResourceAmount = resource->GetCappedAmount(currency->ResourceAmount, false);
    ResourceManager::Instance().SetCurrencies({total});
  }
}

}  // namespace

// --- The season

void UpdatePvPSeasonalRank_Dispatcher::CommandCallBack(const Ptr<UpdatePvPSeasonalRank_Response>& event) {
  if (event->Result != CommandResults::OK)
    return LogWrapper::LogError("UpdatePvPSeasonalRank_Dispatcher failed with result -> " + event->Result);
  PlayerSave::Instance().PlayerStatus->CurrentPvPSeasonalRank = event->Rank;
  EventDelegate::FireCurrentPvPSeasonalRankUpdatedEvent();
}

void UpdatePvPSeasonalWinLossScore_Dispatcher::CommandCallBack(
    const Ptr<UpdatePvPSeasonalWinLossScore_Response>& event) {
  if (event->Result != CommandResults::OK) {
    return LogWrapper::LogError("UpdatePvPSeasonalWinLossScore_Dispatcher failed with result -> " +
                                event->Result);
  }
  PlayerSave::Instance().PlayerStatus->CurrentPvPSeasonalWinLossScore = event->WinLossScore;
  EventDelegate::FireCurrentPvPSeasonalWinLossScoreUpdatedEvent();
}

void GetGuildTotalScoreForFaceOff_Dispatcher::CommandCallBack(
    const Ptr<GetGuildTotalScoreForFaceOff_Response>& event) {
  if (event->Result == CommandResults::OK)
    EventDelegate::FireGetPlayerGuildTotalScore(event->AccountId, event->TotalScore);
}

// --- Brawls

void BrawlCrestConversion_Dispatcher::Fill(BrawlCrestConversion_Request& request) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void BrawlCrestConversion_Dispatcher::CommandCallBack(const Ptr<BrawlCrestConversion_Response>& response) {
  if (!HasSucceeded(response)) {
    if (response && response->Result == CommandResults::BRAWL_CREST_CONVERSION_EVENT_ERROR) {
      LogWrapper::LogError(
          "Brawl Crest Conversion Event is not setup properly, the season number should not be reused, and the "
          "number should be incremented");
    }
    return EventDelegate::FireBrawlCrestConvertedEvent(New<TypeAmount>(), {});
  }
  PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  status.BrawlSeasonNumber = static_cast<int32_t>(response->BrawlSeasonNumber);
  status.BrawlCrestConversionEventId = response->BrawlConversionEventId;
  const auto converted = New<TypeAmount>();
  ResourceManager& resources = ResourceManager::Instance();
  if (!response->ModifiedResources.empty()) {
    converted->ResourceType = CRESTS;
    converted->ResourceAmount = resources.GetCurrencyAmount(CRESTS);
    resources.SetCurrencies(response->ModifiedResources);
  }
  const auto rewards = RewardFactory::CreateRewardsFrom(response->Rewards);
  AddCurrencies(rewards);
  EventDelegate::FireBrawlCrestConvertedEvent(converted, rewards);
}

void SetHasSeenBrawlInfo_Dispatcher::CommandCallBack(const Ptr<SetHasSeenBrawlInfo_Response>& response) {
  if (response && response->Ok) PlayerSave::Instance().PlayerStatus->HasSeenBrawlInfoPopup = true;
}

}  // namespace Zal
