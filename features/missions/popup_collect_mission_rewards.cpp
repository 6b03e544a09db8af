#include "features/missions/popup_collect_mission_rewards.h"

#include "commands/rewards/missed_rewards.h"
#include "commands/rewards/single_rewards.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "events/reward_events.h"
#include "features/rewards/lists/reward_cell.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupCollectMissionV2AllRewards::OpenPopup(RewardCollection collection) {
  if (collection.Rewards.empty()) {
    if (collection.WhenDone) collection.WhenDone();
    return;
  }
  // Each mission brings coins: he reads how many they are together.
  collection.Rewards = Reward::ToFlatAndConcatenateConcreteList(collection.Rewards);
  if (!RunningGame::Current().IsBattlePassRunning())
    RewardBattlePassXp::CleanBattlePassXpRewards(collection.Rewards);
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(COLLECTION, std::make_shared<RewardCollection>(std::move(collection)));
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupCollectMissionV2AllRewards::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_description", _description);
  fields("_rewards", _rewards);
  fields("_closeButton", _closeButton);
}

void PopupCollectMissionV2AllRewards::SetPopupParameters(const Parameters& parameters) {
  const auto collection = parameters.getParam(COLLECTION);
  _title->SetText(Localize("IDS_PASS_REWARDS_COLLECTED"));
  const bool hasRoom = RewardLedger::HasRoomFor(collection->Rewards, collection->Origin);
  _description->SetText(Localize("IDS_PASS_REWARDS_COLLECTED_DESC") +
                        (hasRoom ? "" : "\n\n" + Localize("IDS_REFUNDTOKEN_RS_CLAIM_MAIL")));
  SetLabel(*_closeButton, Localize("IDS_OK"));
  for (const Ptr<Reward>& reward : collection->Rewards)
    Engine::Instantiate(Engine::Template<RewardCell>(), _rewards.Get()).Show(*reward);
  const auto close = [this, collection] { OnClose(*collection); };
  _listeners.Add(_closeButton->Clicked, close);
  SetBackAction(close);
}

void PopupCollectMissionV2AllRewards::OnClose(const RewardCollection& collection) {
  const RewardCollection closed = collection;  // outlives the popup
  RewardLedger ledger;
  ledger.Expect(closed.Rewards, closed.Origin);
  ledger.AddAll();
  TellThatRewardsAreSeen(closed.MissedRewardIds);
  ClosePopup();
  EventDelegate::FireRewardCollectFinished();
  if (closed.WhenDone) closed.WhenDone();
}

}  // namespace Zal
