#include "features/rating/rate_this_app_manager.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "core/prefs/local_data_manager.h"
#include "creatures/sheet/lab/unlock_flow.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/settings/rate_this_app_config.h"
#include "engine/device/device.h"
#include "events/creature_upgrade_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/purchase_gift/ftci_manager.h"
#include "features/rating/popup_rate_this_app.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/unlocks/free_screen.h"
#include "store/catalogue/store_manager.h"
#include "store/purchases/purchase.h"

namespace Zal {

namespace {

constexpr const char *ANSWER = "RateAnswer", *LATER_TIME = "LaterTime";

RateAnswer LastAnswer() { return RateAnswer(LocalDataManager::Instance().LoadIntEntry(ANSWER, 0)); }

bool IsGoodMoment(const Parameters& unlocking) {
  const auto config = GetConfiguration<RateThisAppConfig>();
  const auto creature = unlocking.getParam(UnlockFlowParameters::CREATURE_DATA_ID);
  if (!config || !creature || !unlocking.getParam(UnlockFlowParameters::TRIGGER_RATE_THIS_APP)) return false;
  const Engine::Ptr<RarityStaticData> rarity = creature->Data->Rarity();
  return std::ranges::any_of(config->LootCreatureRarity,
                             [&rarity](const auto& one) { return one.GetNoWarning() == rarity; });
}

// For money, or a special offer.
bool IsLargePurchase(const Parameters& purchase) {
  if (purchase.getParam(PurchaseParameters::ERROR_CODE) != ErrorStore::None) return false;
  const auto item =
      StoreManager::Instance().GetStoreItem(purchase.getParam(PurchaseParameters::STORE_ITEM_ID));
  return item && (item->IsForRealMoney() || item->SpecialOffer);
}

}  // namespace

void RateThisAppManager::OnEnabled() {
  _listeners.Add(EventDelegate::StartUnlockFlowEvent, [this](const Engine::Ptr<Parameters>& unlocking) {
    AskAfterThis(IsGoodMoment(*unlocking));
  });
  _listeners.Add(EventDelegate::UnlockFlowEndedEvent, this, &RateThisAppManager::OnMomentEnded);
  _listeners.Add(EventDelegate::OnBuyTransactionDoneEvent, [this](const Engine::Ptr<Parameters>& purchase) {
    if (IsLargePurchase(*purchase)) AskAfterThis(true);
  });
  _listeners.Add(EventDelegate::RewardCollectFinished, this, &RateThisAppManager::OnMomentEnded);
  _listeners.Add(EventDelegate::PopupFtciOfferDoneEvent, [this] { Start(AskAfterGift()); });
  _listeners.Add(EventDelegate::AcceptRateThisApp, this, &RateThisAppManager::OnAnswered);
}

void RateThisAppManager::AskAfterThis(bool isGoodMoment) {
  _needToAsk = isGoodMoment && !RunningGame::Current().IsChild();
}

// A purchase may bring a gift, which comes first.
void RateThisAppManager::OnMomentEnded() {
  if (FtciManager::IsValid() && FtciManager::Instance().IsWaitingForNewGift()) return;
  if (std::exchange(_needToAsk, false)) AskToRateThisApp();
}

Engine::Routine RateThisAppManager::AskAfterGift() {
  co_await Engine::NextFrame();
  if (!RewardCollectController::Instance().IsUnderWay()) OnMomentEnded();
}

bool RateThisAppManager::CanDisplayPopup() const {
  const RateAnswer last = LastAnswer();
  const int64_t later = LocalDataManager::Instance().LoadLongEntry(LATER_TIME, 0);
  return IsAllowed && RunningGame::Current().IsTutorialComplete() &&
         (last == RateAnswer::NotSet ||
          (last == RateAnswer::Later && GetWorld().Clock.UnixMilliseconds() >= later));
}

void RateThisAppManager::AskToRateThisApp() {
  if (CanDisplayPopup() && !_question.IsRunning()) _question = Start(AskOnMap());
}

Engine::Routine RateThisAppManager::AskOnMap() {
  co_await WaitForFreeScreen(1, &IsMapFree);
  if (CanDisplayPopup()) PopupManager::Instance().Show(PopupRateThisApp::POPUP_ID);
}

void RateThisAppManager::OnAnswered(RateAnswer answer) {
  LocalDataManager& device = LocalDataManager::Instance();
  device.SaveSingleEntry(ANSWER, int32_t(answer));
  if (answer == RateAnswer::Accept) GetWorld().Get<Engine::Device>().Requests.AskForRating();
  if (answer != RateAnswer::Later) return;
  const auto config = GetConfiguration<RateThisAppConfig>();
  const int64_t days = config ? config->WaitingDaysToRemind : RateThisAppConfig().WaitingDaysToRemind;
  device.SaveSingleEntry(LATER_TIME, GetWorld().Clock.UnixMilliseconds() + days * Orvex::MS_PER_DAY);
}

}  // namespace Zal
