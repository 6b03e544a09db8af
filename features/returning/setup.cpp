#include "core/setup/setup.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "commands/framework/define_command.h"
#include "commands/returning/returner_pass_messages.h"
#include "events/player_events.h"
#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

void Replace(const std::optional<WBReturnerPass>& pass) {
  if (pass) PlayerSave::Instance().Get<WelcomeBackSave>().ReturnerPass = pass;
}

void TakeOver(const GetWelcomeBackSave_Response& answer) {
  if (answer.Save) PlayerSave::Instance().Set(*answer.Save);
}

void TakeOver(const PurchaseReturnerPassStep_Response& answer) {
  FirebaseAnalyticsManager::TrackHardCashSpent(answer.NewResourcesValues, "purchase_returner_pass_step");
  ResourceManager::Instance().SetCurrencies(answer.NewResourcesValues);
  EventDelegate::OnResourceTransformationDone();
  Replace(answer.ReturnerPass);
}

void TakeOver(const CollectReturnerPassReward_Response& answer) {
  Replace(answer.ReturnerPass);
  const auto& pass = PlayerSave::Instance().Get<WelcomeBackSave>().ReturnerPass;
  Collect(answer, {.Origin = {.IsPurchase = pass && pass->PaidRewardTrackGuid == answer.RewardTrackGuid}});
}

void TakeOver(const SetReturnerPassLastStepSeen_Response& answer) { Replace(answer.ReturnerPass); }

}  // namespace

const Setup RETURNING([](Engine::World& world) {
  DefineCommand<GetWelcomeBackSave_Request>(world, &TakeOver);
  DefineCommand<PurchaseReturnerPassStep_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<CollectReturnerPassReward_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<SetReturnerPassLastStepSeen_Request>(world, &TakeOver);
  FetchAtStartUp<GetWelcomeBackSave_Request>(world);
});

}  // namespace Zal
