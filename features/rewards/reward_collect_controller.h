// Shows the player what he has been granted, in a scene of its own over all that is open, before the game goes on.
// Whoever receives rewards from the server hands them over:
//
//   const auto rewards = RewardFactory::CreateRewardsFrom(response->Rewards);
//   RewardCollectController::Instance().CollectRewards({.Rewards = rewards});
//
// What comes together is shown together. All is added to what the client knows of the player when it has been shown, once, also
// when the player leaves or the connection is lost. Collections that are asked for meanwhile follow one after the other.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "core/singleton/component_singleton.h"
#include "features/rewards/reward_ledger.h"
#include "ui/shell/input_block.h"

namespace Zal {

struct RewardCollection {
  Reward::Rewards Rewards;
  // Of those that the server would offer again. It is told once the player has seen them.
  std::vector<std::string> MissedRewardIds = {};
  RewardOrigin Origin = {};
  // The totals that the server told hold the rewards already, or the ledger expects them since they were queued.
  bool IsAccountedFor = false;
  // Shown over this scene, too. All are shown over the main menu, the sanctuary and the maps of nodes.
  std::string Scene = {};
  // When the scene has gone, also when the player has left it before he had seen everything.
  std::function<void()> WhenDone = {};
};

class RewardCollectController : public ComponentSingleton<RewardCollectController> {
 public:
  static constexpr const char* SCENE_NAME = "Reward";

  // Nothing to show ends at once.
  void CollectRewards(RewardCollection collection);

  // Keeps rewards until somebody calls CollectAllRewards, as after a battle. The id may be empty.
  void QueueRewards(const Reward::Rewards& rewards, const std::string& missedId = {},
                    RewardOrigin origin = {});
  bool HasRewardToCollect() const { return !_queued.Rewards.empty(); }
  void CollectAllRewards(std::function<void()> whenDone = {}, const std::string& scene = {});

  // A collection is on the screen, or about to be.
  bool IsCollecting() const { return _isCollecting; }
  // Also while one waits for the player to come to a place where it can be shown.
  bool IsUnderWay() const { return _isCollecting || _waiting > 0; }

 private:
  void OnCreated() override;

  Engine::Routine Show(RewardCollection collection);
  bool CanShowOver(const std::string& scene) const;
  void End(const RewardCollection& collection);
  static void ExplainGenericDna(const Reward::Rewards& rewards);

  RewardLedger _ledger;
  RewardCollection _queued;
  int32_t _waiting = 0;
  bool _isCollecting = false;
  InputBlock _wait;  // until the first reward is there
};

}  // namespace Zal
