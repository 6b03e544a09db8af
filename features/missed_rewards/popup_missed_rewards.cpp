#include "features/missed_rewards/popup_missed_rewards.h"

#include "commands/framework/ask.h"
#include "commands/mail/mail_commands.h"
#include "commands/rewards/single_rewards.h"
#include "commands/rewards/webstore_purchases.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/link.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/interface/layout_group.h"
#include "features/missed_rewards/missed_reward_batch_update.h"
#include "features/rewards/lists/reward_cell.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/unlocks/free_screen.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

// Only the popup holds the source: when it goes with the game, so does whoever waits.
Engine::Task<> ShowUntilClosed(const Engine::Ptr<MissedRewards>& missed, const std::string& bought) {
  const Engine::TaskSource<> seen;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupMissedRewards::MISSED_REWARDS, missed);
  parameters->addParam(PopupMissedRewards::BOUGHT, bought);
  parameters->addParam(PopupMissedRewards::CALLBACK, Always([seen] { seen.SetResult(); }));
  PopupManager::Instance().Show(PopupMissedRewards::POPUP_ID, parameters);
  return seen.GetTask();
}

bool IsBeingShownRewards() {
  return RewardCollectController::IsValid() && RewardCollectController::Instance().IsUnderWay();
}

}  // namespace

void PopupMissedRewards::OpenPopup(const Engine::Ptr<MissedRewards>& missed, Callback<> whenClosed,
                                   Source source, const Reward::Rewards& incubators) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(MISSED_REWARDS, missed);
  parameters->addParam(CALLBACK, std::move(whenClosed));
  parameters->addParam(SOURCE, source);
  parameters->addParam(INCUBATORS, incubators);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

Engine::Task<> PopupMissedRewards::OpenForNewOnes(Action whenKnown, std::string bought) {
  const auto answer = co_await Ask(GetMissedReward_Request());
  if (!HasSucceeded(answer)) co_return;
  if (whenKnown) whenKnown();
  const auto missed = answer->Missed ? answer->Missed : Engine::New<MissedRewards>();
  if (missed->IsEmpty() && bought.empty()) co_return;
  // What he is being shown right now isn't missed.
  if (IsBeingShownRewards() && bought.empty()) co_return;
  if (!PopupManager::IsValid() || PopupManager::Instance().IsPopupOpen(POPUP_ID)) co_return;
  co_await ShowUntilClosed(missed, bought);
  co_await MissedRewardBatchUpdate::StartUpdate(missed);
}

Engine::Routine PopupMissedRewards::OpenWhenFree() {
  co_await WaitForFreeScreen(1, [] { return IsScreenFree() && !IsBeingShownRewards(); });
  // Who is shown his first steps has left nothing, and can't close what would cover them.
  if (RunningGame::Current().IsTutorialComplete()) OpenForNewOnes().Forget();
}

void PopupMissedRewards::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_description", _description);
  fields("_rewards", _rewards);
  fields("_collectButton", _collectButton);
}

// Below the words, however many there are.
void PopupMissedRewards::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_rewards, {250, 320}, {16, 16}, 3, Engine::TextAlignment::Centre);
}

void PopupMissedRewards::SetPopupParameters(const Parameters& parameters) {
  const auto missed = parameters.getParam(MISSED_REWARDS);
  const bool isFromWeb = parameters.getParam(SOURCE) == Source::Web;
  const auto bought = parameters.getParam(BOUGHT);
  _title->SetText(Localize(!bought.empty() ? "IDS_STORE_ARRIVED_TITLE"
                           : isFromWeb     ? "IDS_WEBSTORE_TITLE"
                                           : "IDS_MISSED_REWARDS_TITLE"));
  std::string description =
      !bought.empty() ? bought : Localize(isFromWeb ? "IDS_WEBSTORE_DESC" : "IDS_MISSED_REWARDS_DESC");
  if (!missed->OrdersInMailbox.empty()) {
    description += "\n" + Localize("IDS_WEBSTORE_IN_MAILBOX");
    Ask(GetMail_Request()).Forget();
  }
  _description->SetText(description);
  SetLabel(*_collectButton, Localize("IDS_OK"));
  ShowPass(*missed);
  ShowRewards(*missed);
  for (const Ptr<Reward>& incubator : parameters.getParam(INCUBATORS))
    Engine::Instantiate(Engine::Template<RewardCell>(), _rewards.Get()).Show(*incubator);
  _whenClosed = parameters.getParam(CALLBACK);
  const auto close = [this, missed, isFromWeb] {
    if (isFromWeb) {
      TellThatPurchasesAreSeen(*missed);
    } else {
      TellThatRewardsAreSeen(missed->Ids());
    }
    ClosePopup();
  };
  _listeners.Add(_collectButton->Clicked, close);
  SetBackAction(close);
}

// Also when he is led elsewhere meanwhile, or whoever waits for it would wait for ever.
void PopupMissedRewards::OnDisabled() {
  const Action then = std::exchange(_whenClosed, nullptr);
  if (then && GetWorld().IsRunning()) then();
}

// However many passes and points there are, they are for one season.
void PopupMissedRewards::ShowPass(const MissedRewards& missed) {
  const auto add = [this](const auto&... shown) {
    Engine::Instantiate(Engine::Template<RewardCell>(), _rewards.Get()).Show(shown...);
  };
  const auto config = GetConfiguration<BattlePassConfig>();
  const auto card = config ? config->BattlePassRewardCard.GetNoWarning() : std::nullopt;
  if (!missed.Passes.empty() && card) add(*card, 0);
  RewardBattlePassXp points;
  for (const auto& [_, amount] : missed.PassPoints) points.Amount += amount;
  if (points.Amount > 0) add(points);
}

// Each resource once.
void PopupMissedRewards::ShowRewards(const MissedRewards& missed) {
  std::map<int64_t, int64_t> amounts;
  for (const auto& [_, resources] : missed.Resources) {
    for (const TypeAmount& one : resources.List) amounts[one.ResourceType] += one.ResourceAmount;
  }
  const auto add = [this](const auto&... shown) {
    Engine::Instantiate(Engine::Template<RewardCell>(), _rewards.Get()).Show(shown...);
  };
  for (const auto& [type, amount] : amounts) {
    const auto resource = DataManager::Instance().GetResource<ResourceTypeData>(static_cast<int32_t>(type));
    if (resource) add(*resource, amount);
  }
  for (const auto& [_, collectibles] : missed.Collectibles) {
    for (const std::string& id : collectibles.Ids) {
      if (const auto collectible = DataLink<CollectibleTypeData>(id).GetNoWarning()) add(*collectible);
    }
  }
}

}  // namespace Zal
