#include "core/setup/setup.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "commands/framework/define_command.h"
#include "commands/returning/returner_pass_messages.h"
#include "core/setup/definitions.h"
#include "events/analytics_events.h"
#include "events/player_events.h"
#include "events/store_events.h"
#include "features/returning/popup_welcome_back.h"
#include "features/returning/popup_welcome_back_gift.h"
#include "features/returning/welcome_back.h"
#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"
#include "ui/button_click_parameters.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

void Replace(const std::optional<WBReturnerPass>& pass) {
  if (!pass) return;
  PlayerSave::Instance().Get<WelcomeBackSave>().ReturnerPass = pass;
  EventDelegate::FireReturnerPassUpdatedEvent(New<WBReturnerPass>(*pass));
}

void TakeOver(const GetWelcomeBackSave_Response& answer) {
  if (!answer.Save) return;
  PlayerSave::Instance().Set(*answer.Save);
  Replace(answer.Save->ReturnerPass);
}

void TakeOver(const PurchaseReturnerPassStep_Response& answer) {
  FirebaseAnalyticsManager::TrackHardCashSpent(answer.NewResourcesValues, "purchase_returner_pass_step");
  ResourceManager::Instance().TakeOverPayment(answer.NewResourcesValues);
  Replace(answer.ReturnerPass);
}

void TakeOver(const CollectReturnerPassReward_Response& answer) {
  Replace(answer.ReturnerPass);
  const auto& pass = PlayerSave::Instance().Get<WelcomeBackSave>().ReturnerPass;
  // It is shown over the pass, where he collects it.
  Collect(answer, {.Origin = {.IsPurchase = pass && pass->PaidRewardTrackGuid == answer.RewardTrackGuid},
                   .WhenDone = &EventDelegate::FireReturnerPassRewardCollectedEvent});
}

void TellOfReward(const Ptr<CollectReturnerPassReward_Response>& answer) {
  HasSucceeded(answer) ? EventDelegate::FireCollectReturnerPassReward(answer)
                       : EventDelegate::FireCollectReturnerPassRewardFailed();
}

void TakeOver(const SetReturnerPassLastStepSeen_Response& answer) { Replace(answer.ReturnerPass); }

void OpenFromMap() {
  const int32_t gifts = CallToActionHelper::GetUnreadCount(CallToActionId::WelcomeBackFreeItemToCollect);
  EventDelegate::FireButtonClick(New<ButtonClickParameters>("map", "welcome_back_button", gifts));
  PopupWelcomeBack::Open();
}

}  // namespace

const Setup RETURNING([](Engine::World& world) {
  DefineCommand<GetWelcomeBackSave_Request>(world, &TakeOver);
  RaiseWithAnswers<GetWelcomeBackSave_Request>(world, &EventDelegate::FireWelcomeBackSaveLoaded);
  DefineCommand<PurchaseReturnerPassStep_Request>(world, &TakeOver,
                                                  {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<CollectReturnerPassReward_Request>(world, &TakeOver,
                                                   {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  RaiseWithAnswers<CollectReturnerPassReward_Request>(world, &TellOfReward);
  DefineCommand<SetReturnerPassLastStepSeen_Request>(world, &TakeOver);
  FetchAtStartUp<GetWelcomeBackSave_Request>(world, StartUpSave::MayFail);
  DefineManager<WelcomeBackManager>(world);
  DefineMainMenuStep<WelcomeBackGiftState>(world);
  DefinePopup<PopupWelcomeBackGift>(world, PopupWelcomeBackGift::POPUP_ID_NYSSA);
  DefinePopup<PopupWelcomeBackGift>(world, PopupWelcomeBackGift::POPUP_ID_TREX);
  DefinePopup<PopupWelcomeBack>(world);
  DefineMapButton(
      world, MapButtonPlace::WelcomeBack,
      {.TextKey = "IDS_RETURNER_BUTTON",
       .Badges = {CallToActionId::WelcomeBackFreeItemToCollect, CallToActionId::WelcomeBackReturnerPass},
       .Open = &OpenFromMap,
       .IsThere = &WelcomeBackManager::IsThere});
});

}  // namespace Zal
