#include "core/setup/setup.h"

#include <array>

#include "commands/account/get_player_status.h"
#include "commands/framework/define_command.h"
#include "commands/rewards/arena_reward.h"
#include "commands/rewards/collect_reward.h"
#include "commands/rewards/missed_rewards.h"
#include "commands/rewards/redeem_reward.h"
#include "core/logging/log_wrapper.h"
#include "core/setup/definitions.h"
#include "events/collection_events.h"
#include "events/reward_events.h"
#include "events/start_up_events.h"
#include "features/rewards/collect.h"
#include "features/rewards/popup_generic_dna_info.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/reward_flow.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/main_menu/bottom_bar_controller.h"
#include "ui/popups/generic/popup_deeplink.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

void TakeOver(const CollectReward_Response& answer) { Collect(answer, {.Origin = {.IsPurchase = true}}); }

void TakeOver(const GetArenaUnlockedReward_Response& answer) {
  Collect(answer);
  if (!answer.PlayerStatus) return;
  PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  status.HighestTrophies = answer.PlayerStatus->HighestTrophies;
  status.UnlockedRewardArena = answer.PlayerStatus->UnlockedRewardArena;
}

void LogRefusal(OrvexNet::RewardResponse result) {
  constexpr std::array REASONS = {"Success",
                                  "InvalidCode",
                                  "AlreadyRedeemedCode",
                                  "DisabledCode",
                                  "EarlyCodeRedemption",
                                  "LateCodeRedemption",
                                  "BlockRedemptionMaxedOut",
                                  "CodeRedemptionMaxedOut",
                                  "AccountRedemptionMaxedOut"};
  const auto reason = static_cast<size_t>(result);
  const std::string text = "The response of the redemptionRequest is ";
  LogWrapper::LogWarning(
      text + (reason < REASONS.size() ? std::string("equal to ") + REASONS[reason] : "not implemented"));
}

// The player reads how it went, unless the server doesn't answer.
void TakeOver(const Ptr<RedeemReward_Response>& answer) {
  if (!HasSucceeded(answer)) return EventDelegate::FireRedemptionResponseReceivedEvent();
  const auto result = static_cast<OrvexNet::RewardResponse>(answer->Response);
  if (result == OrvexNet::RewardResponse::Success && answer->Modified_Resources) {
    ResourceManager::Instance().SetCurrencies(*answer->Modified_Resources);
    PlayerSave::Instance().TryToDiscoverCreatures(answer->Creatures, false);
  } else if (result == OrvexNet::RewardResponse::Success) {
    EventDelegate::FireRedemptionResponseReceivedEvent();
  } else {
    LogRefusal(result);
  }
  EventDelegate::FireReloadRosterEvent();
  PopupDeeplink::OpenDeepLinkPopup(result, answer->Rewards);
}

}  // namespace

const Setup REWARDS([](Engine::World& world) {
  DefineCommand<GetMissedReward_Request>(world);
  RaiseWithAnswers<GetMissedReward_Request>(world, [](const Ptr<GetMissedReward_Response>& answer) {
    EventDelegate::FireMissedRewardReceived(answer->Missed);
  });
  DefineCommand<CollectMissedReward_Request>(world, {.Refused = Refusal::Unasked});
  DefineManager<RewardCollectController>(world);
  DefinePopup<PopupGenericDnaInfo>(world);
  DefineCommand<CollectReward_Request>(world, &TakeOver);
  DefineCommand<GetArenaUnlockedReward_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  DefineCommand<RedeemReward_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  GetPlayerStatus_Request::IsCollectingRewards = [] {
    return RewardCollectController::IsValid() && RewardCollectController::Instance().IsCollecting();
  };
  BottomBarController::HasRewardsToShow = [] {
    if (!RewardCollectController::IsValid()) return false;
    const RewardCollectController& rewards = RewardCollectController::Instance();
    return rewards.IsCollecting() || rewards.HasRewardToCollect();
  };
  world.Scenes.Define(RewardCollectController::SCENE_NAME, &RewardFlow::BuildScene);
});

}  // namespace Zal
