#include "features/tours/tour_map_scene_strategy.h"

#include "commands/tours/tour_battle.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/map/tour_config.h"
#include "data/records/resources/reward_data.h"
#include "features/node_map/campaign_sfx_controller.h"
#include "features/tours/popup_tour_celebration.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_manager.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

const TourSave& Save() { return PlayerSave::Instance().Get<TourSave>(); }

class TourMissionNodeStrategy : public MissionNodeStrategy {
 public:
  explicit TourMissionNodeStrategy(Ptr<TourBattleNodeObject> node) : _node(std::move(node)) {}

  void StartMissionFlow() override { TourManager::Instance().OpenBattle(_node->NodeIndex); }
  CampaignEntityState GetState() const override {
    switch (Save().GetNodeStatus(_node->NodeIndex)) {
      case NodeStatus::Complete:
        return CampaignEntityState::Completed;
      case NodeStatus::InProgress:
        return CampaignEntityState::Unlocked;
      case NodeStatus::Invalid:
        return CampaignEntityState::Inexistant;
      default:
        return CampaignEntityState::Locked;
    }
  }
  bool IsNext() const override { return GetState() == CampaignEntityState::Unlocked; }
  Ptr<RewardData> GetWidgetReward() const override {
    const auto* const progress = Save().GetNode(_node->NodeIndex);
    if (progress && progress->IsRewardCollected) return nullptr;
    const bool hasPass = RunningGame::Current().IsBattlePassRunning();
    for (const auto& reward : _node->RewardObject)
      if (reward && reward->GetShowInWidget() && (hasPass || !reward->WillShowBattlePassXp()))
        return reward->RewardData.Get();
    return nullptr;
  }

 private:
  Ptr<TourBattleNodeObject> _node;
};

}  // namespace

// Until the server has told the save of a new tour, there is nothing to show.
TourMapSceneStrategy::TourMapSceneStrategy() : _tour(TourHelper::GetTourBattleEvent()) {
  if (_tour && Save().EventId != _tour->TrackingId) _tour = nullptr;
}

Ptr<MissionNodeStrategy> TourMapSceneStrategy::MakeNode(int32_t index) const {
  return Engine::New<TourMissionNodeStrategy>(_tour->BattleNodeList.at(static_cast<size_t>(index)));
}

bool TourMapSceneStrategy::IsBossNode(int32_t index) const {
  return TourBattles::IsBoss(*_tour->BattleNodeList.at(static_cast<size_t>(index)));
}

int32_t TourMapSceneStrategy::GetFirstLockedNodeIndex() const {
  for (int32_t index = 0; index < GetNodeCount(); index++)
    if (Save().GetNodeStatus(index) == NodeStatus::Locked) return index;
  return -1;
}

int32_t TourMapSceneStrategy::GetInitialScrollIndex() const {
  const int32_t won = TourManager::Instance().WonNode();
  return won >= 0 ? won : Save().GetNodeInProgress();
}

NodeMapSceneStrategy::Unlock TourMapSceneStrategy::GetUnlock() const {
  const int32_t won = TourManager::Instance().WonNode();
  return won < 0 ? Unlock() : Unlock{won, won + 1};
}

void TourMapSceneStrategy::OnUnlockShown() {
  const int32_t won = TourManager::Instance().TakeWonNode();
  if (won >= 0 && TourHelper::IsTourTrackCompleted())
    PopupManager::Instance().Show(PopupTourCelebration::POPUP_ID);
}

std::string TourMapSceneStrategy::SceneName() {
  const auto config = GetConfiguration<TourConfig>();
  return config ? config->NodeMapSceneName : "";
}

}  // namespace Zal
