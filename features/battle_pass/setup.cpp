#include "core/setup/setup.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/firebase_analytics_manager.h"
#include "analytics/reports/reports.h"
#include "base/values/units_of_time.h"
#include "commands/battle_pass/battle_pass_messages.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "core/util/localize.h"
#include "events/mission_events.h"
#include "events/player_events.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/battle_pass/battle_pass_start.h"
#include "features/battle_pass/popup_battle_pass.h"
#include "features/battle_pass/popup_pass_steps.h"
#include "features/battle_pass/popup_pass_tracks.h"
#include "features/notifications/reminders.h"
#include "features/rewards/collect.h"
#include "features/unlocks/feature_use.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"
#include "session/start_up/bootstrap_modules.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

template <class Response>
void TakeOverSave(const Response& answer) {
  BattlePassManager::Replace(answer.Save);
}

void TakeOver(const PurchaseBattlePassStep_Response& answer) {
  FirebaseAnalyticsManager::TrackHardCashSpent(answer.NewResourcesValues, "purchase_battle_pass_step");
  ResourceManager::Instance().TakeOverPayment(answer.NewResourcesValues);
  BattlePassManager::Replace(answer.Save);
}

// It is shown over the pass, where he collects it.
void TakeOver(const CollectBattlePassReward_Request& request,
              const CollectBattlePassReward_Response& answer) {
  BattlePassManager::Replace(answer.Save);
  const Reward::Rewards rewards =
      Collect(answer, {.Origin = {.IsPurchase = request.RewardTrack == PassTrack::Paid},
                       .WhenDone = &EventDelegate::FireBattlePassRewardCollectedEvent});
  EventDelegate::FireCollectBattlePassReward(answer.RewardTrack, answer.RewardIndex, rewards);
}

// None when that day is over.
template <int64_t DAYS>
std::optional<int64_t> SecondsUntilDaysBeforeEnd() {
  const auto season = BattlePassManager::Season();
  if (!season) return std::nullopt;
  const int64_t left =
      season->GetPassRemainingMillisecondsBeforeGracePeriod() / 1000 - DAYS * Orvex::SECONDS_PER_DAY;
  return left > 0 ? std::optional(left) : std::nullopt;
}

}  // namespace

const Setup BATTLE_PASS([](Engine::World& world) {
  DefineCommand<GetBattlePassSave_Request>(world, &TakeOverSave);
  RaiseWithAnswers<GetBattlePassSave_Request>(world, &EventDelegate::FireBattlePassSaveRetrieved);
  DefineCommand<SetupBattlePass_Request>(world, &TakeOverSave);
  DefineCommand<BattlePassBootstrap_Request>(world, {.Refused = Refusal::Unasked});
  RaiseWithAnswers<BattlePassBootstrap_Request>(world, &EventDelegate::FireBattlePassBootstrapDoneEvent);
  DefineCommand<SetBattlePassLastStepSeen_Request>(world, &TakeOverSave);
  DefineCommand<SetHasSeenIntroPopup_Request>(world, &TakeOverSave);
  DefineCommand<SetHasSeenEndingSoonPopup_Request>(world, &TakeOverSave);
  DefineCommand<SetEndPopupSeenTimestamp_Request>(world, &TakeOverSave);
  DefineCommand<PurchaseBattlePassStep_Request>(world, &TakeOver,
                                                {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<CollectBattlePassReward_Request>(world, &TakeOver,
                                                 {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  RaiseWithRefusals<CollectBattlePassReward_Request>(world,
                                                     &EventDelegate::FireCollectBattlePassRewardFailed);
  FetchAtStartUp<GetBattlePassSave_Request>(world);
  DefineStartUpModule<BattlePassBootstrapModule>(world);
  DefineMainMenuStep<BattlePassState>(world);
  DefineManager<BattlePassManager>(world);
  const auto remind = [&world](NotificationId id, std::optional<int64_t> (*secondsLeft)()) {
    DefineReminder(
        world, {.Id = id, .SecondsLeft = secondsLeft, .Open = &BattlePassManager::OpenPass, .Values = [] {
                  const auto season = BattlePassManager::Season();
                  return std::vector<Orvex::FormatArgument>{season ? Localize(season->SeasonNameLoc) : ""};
                }});
  };
  remind(NotificationId::BattlePass7Days, &SecondsUntilDaysBeforeEnd<7>);
  remind(NotificationId::BattlePass3Days, &SecondsUntilDaysBeforeEnd<3>);
  remind(NotificationId::BattlePassGrace, &SecondsUntilDaysBeforeEnd<0>);
  DefinePopup<PopupBattlePass>(world);
  DefinePopup<PopupPassSteps>(world);
  DefinePopup<PopupPassTracks>(world);
  DefineMapButton(world, MapButtonPlace::Pass,
                  {.TextKey = "IDS_PASS",
                   .Badges = {CallToActionId::BattlePassTab, CallToActionId::BattlePassReward},
                   .Open =
                       [] {
                         EventDelegate::FireClickBattlePassButtonHandler();
                         BattlePassManager::OpenPass();
                       },
                   .IsThere = [] { return bool(BattlePassManager::Season()); }});
  // Between two seasons, nobody finds it.
  DefineUse(world, Unlockable::BattlePass, [] {
    const auto season = LiveEvents<BattlePassEvent>::Current();
    return season && !season->IsOver();
  });
  DefinePlayerFact(world, "battle_pass_premium_user",
                   [] { return BattlePassManager::Save().PlayerOwnsPass; });
  DefinePlayerFact(world, "battle_pass_grand_premium_user",
                   [] { return BattlePassManager::Save().PlayerOwnsGrandPremiumPass; });
  world.Get<PlayerFactTexts>().Progress.push_back([] {
    const auto season = BattlePassManager::Season();
    return std::pair(season ? season->SeasonNameLoc : "", BattlePassManager::Save().CurrentStepIndex);
  });
  Answer<&RunningGame::IsBattlePassRunning>(&BattlePassManager::IsGainingExperience);
});

}  // namespace Zal
