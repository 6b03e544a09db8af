// Rewards that hold further rewards. They are shown as what they hold: see Reward::ToFlatConcreteList.
#pragma once
#include "commands/rewards/reward.h"
#include "data/records/forward.h"
#include "engine/scene/ref.h"

namespace Engine {
class SceneObject;
}

namespace Zal {

class RewardListBase : public Reward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_LIST; }

  Rewards RewardList;

  // The rewards below come from the same advertisement as their list.
  void Read(const GameServerMap& networkObject) override;
  int32_t GetRewardSize() const override;
  int64_t GetRewardAmount() const override;
  std::vector<Ptr<Creature>> GetDiscoveredCreatures() const override;

  // Also true for an empty list.
  bool OnlyContainsBattlePassXPRewards() const;
  // Those within further lists stay.
  void RemoveBattlePassXPRewards();

 private:
  const Rewards* Held() const override { return &RewardList; }
};

// Opens at once, with a look and a sound of its own where the server names them.
class RewardIncubator : public RewardListBase {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::RewardIncubator; }

  std::string ImageName;  // a path on the content network
  Engine::Ref<Engine::SceneObject> Model, CustomVisual;
  Ptr<AudioEvent> OpenSfx;
  std::string RewardId;  // the GUID of the incubator's record

  // Takes content from bundles that are loaded, and waits for none.
  void Read(const GameServerMap& networkObject) override;
  std::string GetDescriptiveRewardName() const override;
  // Without its folders and its extension.
  std::string TrimImageName() const;
};

}  // namespace Zal
