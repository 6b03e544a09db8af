#include "store/web_orders/web_orders.h"

#include "commands/framework/ask.h"
#include "commands/purchase_gift/purchase_gift_messages.h"
#include "commands/rewards/reward_factory.h"
#include "commands/rewards/webstore_purchases.h"
#include "commands/store/store_messages.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/missed_rewards/missed_reward_batch_update.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "features/rewards/reward_collect_controller.h"
#include "store/offers/offer_moments.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr double DELAY_IN_SECONDS = 30;

}  // namespace

Engine::Task<> WebstorePurchasesController::Show() {
  const auto answer = co_await Ask(GetWebstorePurchases_Request());
  if (!HasSucceeded(answer) || !answer->Purchases) co_return;
  const Engine::TaskSource<> seen;
  const Reward::Rewards incubators = RewardFactory::CreateRewardsFrom(answer->Purchases->AllIncubators());
  const auto open = [seen, incubators] {
    if (incubators.empty()) return void(seen.SetResult());
    RewardCollectController::Instance().CollectRewards(
        {.Rewards = incubators,
         .Origin = {.IsPurchase = true, .IsRealMoneyPurchase = true},
         .WhenDone = [seen] { seen.SetResult(); }});
  };
  // A pass or a membership brings nothing to carry home.
  if (answer->Purchases->IsEmpty())
    seen.SetResult();
  else
    PopupMissedRewards::OpenPopup(answer->Purchases, Always(open), PopupMissedRewards::Source::Web,
                                  incubators);
  co_await seen.GetTask();
  // A pass brings more than what he has just seen.
  if (!answer->NameKey.empty())
    ToasterNotificationCenter::Instance().PostLocalizedText(Localize(
        answer->IsWorth ? "IDS_STORE_ARRIVED_AS_GEMS" : "IDS_STORE_ARRIVED", {Localize(answer->NameKey)}));
  if (!answer->Purchases->Passes.empty()) BattlePassManager::PurchaseSource() = PassPurchaseSource::Xsolla;
  co_await MissedRewardBatchUpdate::StartUpdate(answer->Purchases);
  Ask(GetStoreItemsList_Request()).Forget();  // some items are sold only so often
  Ask(GetFtciSave_Request()).Forget();        // a purchase may bring a gift
}

void WebstorePurchasesController::OnFrame() {
  const double now = GetWorld().Clock.UnscaledTime();
  if (now < _nextLook) return;
  _nextLook = now + DELAY_IN_SECONDS;
  if (OfferMoments::IsPlayerFree() || OfferMoments::IsPlayerFreeIn(GameState::Sanctuary)) Show().Forget();
}

void WebstorePurchasesState::Begin() {
  const auto shown = WebstorePurchasesController::Show();
  shown.WhenDone([step = weak_from_this()] {
    if (const auto waiting = step.lock()) static_cast<WebstorePurchasesState&>(*waiting).Done();
  });
}

}  // namespace Zal
