#include "features/rewards/reward_collect_controller.h"

#include <algorithm>

#include "commands/rewards/missed_rewards.h"
#include "commands/rewards/resource_rewards.h"
#include "core/prefs/dont_show_again_cache.h"
#include "data/framework/running_game.h"
#include "events/collection_events.h"
#include "events/player_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/rewards/popup_generic_dna_info.h"
#include "features/rewards/reward_flow.h"
#include "features/rewards/reward_order.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_state.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {
constexpr const char* BLOCKER_ID = "Reward collection";
}

void RewardCollectController::OnCreated() {
  _listeners.Add(EventDelegate::ResourcesRetrieved, [this] { _ledger.Clear(); });
}

void RewardCollectController::CollectRewards(RewardCollection collection) {
  if (!collection.IsAccountedFor) _ledger.Expect(collection.Rewards, collection.Origin);
  if (!collection.Rewards.empty()) {
    Start(Show(std::move(collection)));
  } else if (collection.WhenDone) {
    collection.WhenDone();
  }
}

void RewardCollectController::QueueRewards(const Reward::Rewards& rewards, const std::string& missedId,
                                           RewardOrigin origin) {
  _ledger.Expect(rewards, origin);
  _queued.Origin = origin;
  _queued.Rewards.insert(_queued.Rewards.end(), rewards.begin(), rewards.end());
  if (!missedId.empty()) _queued.MissedRewardIds.push_back(missedId);
}

void RewardCollectController::CollectAllRewards(std::function<void()> whenDone, const std::string& scene) {
  RewardCollection collection = std::exchange(_queued, {});
  collection.IsAccountedFor = true;  // expected since they were queued
  collection.Scene = scene;
  collection.WhenDone = std::move(whenDone);
  CollectRewards(std::move(collection));
}

bool RewardCollectController::CanShowOver(const std::string& scene) const {
  const Engine::Scenes& scenes = GetWorld().Scenes;
  return scenes.Find(MainMenu_State::SCENE) || scenes.Find("Sanctuary_Interior_Daytime") ||
         scenes.Find("Sanctuary_Interior_Nighttime") || GameStateController::Instance().IsInNodeMapState() ||
         (!scene.empty() && scenes.Find(scene));
}

Engine::Routine RewardCollectController::Show(RewardCollection collection) {
  _waiting++;
  co_await Engine::Until([this, scene = collection.Scene] { return !_isCollecting && CanShowOver(scene); });
  _waiting--;
  if (collection.Origin.WasListed && ScreensFor(collection.Rewards, collection.Origin).empty()) {
    TellThatRewardsAreSeen(collection.MissedRewardIds);
    End(collection);
    co_return;
  }
  _isCollecting = true;
  _wait = InputBlock("Rewards being prepared");
  EventDelegate::OnHideBottomHud(BLOCKER_ID);

  const Engine::TaskSource<bool> loaded;
  GameStateController::Instance().SceneController().LoadSceneAsync(
      SCENE_NAME, Engine::LoadMode::Additive,
      [loaded](bool success, const std::string&) { loaded.SetResult(success); });
  const bool isLoaded = co_await loaded.GetTask();
  // The next scene may have taken its place in the same frame.
  const auto flow = isLoaded ? GetWorld().Find<RewardFlow>() : nullptr;
  if (flow) {
    EventDelegate::OnSetRewardFlow(collection.Rewards);
    flow->Begin(collection, _ledger);
  }
  // However it came to that.
  co_await Engine::Until([this] { return !GetWorld().Scenes.Find(SCENE_NAME); });
  End(collection);
}

// Once, with the first DNA that fits any creature.
void RewardCollectController::ExplainGenericDna(const Reward::Rewards& rewards) {
  constexpr auto SHOWN = DontShowAgainCache::GENERIC_DNA_INFO;
  const bool isOpen = PlayerSave::Instance().IsFeatureUnlocked("GenericDna") &&
                      !RunningGame::Current().IsSwitchedOff("generic_dna");
  const bool hasSome = std::ranges::any_of(
      rewards, [](const Ptr<Reward>& reward) { return reward->RewardType == RewardGenericDNA::Get_Type(); });
  if (!hasSome || !isOpen || DontShowAgainCache::HasEntry(SHOWN)) return;
  PopupManager::Instance().Show(PopupGenericDnaInfo::POPUP_ID,
                                [SHOWN](Engine::SceneObject&) { DontShowAgainCache::SetEntry(SHOWN); });
}

void RewardCollectController::End(const RewardCollection& collection) {
  const Reward::Rewards rewards = Reward::ToFlatConcreteList(collection.Rewards);
  for (const Ptr<Reward>& reward : rewards) _ledger.Add(reward);
  _isCollecting = false;
  _wait = {};
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
  EventDelegate::FireReloadRosterEvent();
  if (collection.WhenDone) collection.WhenDone();
  EventDelegate::FireRewardCollectFinished();
  ExplainGenericDna(rewards);
}

}  // namespace Zal
