// One thing that the game server grants: what answers, mails and messages bring as a map, read by
// RewardFactory. Each kind has its class:
//
//   RewardCurrency, RewardDna, RewardGenericDNA, RewardIOTTicket, RewardPheromone, RewardCaring, RewardAEP,
//   RewardAEPResetToken          amounts of a resource (resource_rewards.h)
//   RewardBattlePassXp, RewardCollectible, RewardBattleIncubator (single_rewards.h)
//   RewardListBase, RewardIncubator                        further rewards (reward_list.h)
//
// Rewards are shared, never copied, and nobody changes them but where it says so. Main thread only.
#pragma once
#include <string>
#include <vector>

#include "commands/forward.h"
#include "commands/rewards/reward_parameters.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

using Engine::Ptr;
using OrvexNet::GameServerMap;

class Reward : public Engine::Object {
 public:
  using Rewards = std::vector<Ptr<Reward>>;

  std::string RewardType;     // the kind's own Get_Type()
  std::string AdPlacementId;  // the advertisement that earned it; empty for any other reward

  // Takes over what the map holds, and leaves the rest as it is.
  virtual void Read(const GameServerMap& networkObject);

  // How many cards show it.
  virtual int32_t GetRewardSize() const { return GetRewardAmount() > 0 ? 1 : 0; }
  virtual int64_t GetRewardAmount() const { return 0; }
  // For developers and analytics.
  virtual std::string GetDescriptiveRewardName() const { return RewardType; }
  // New ones, for the species that the player would meet for the first time.
  virtual std::vector<Ptr<Creature>> GetDiscoveredCreatures() const { return {}; }
  // On the content network; empty for a kind whose icon comes from elsewhere.
  virtual std::string GetCardIconCdnPath() const { return ""; }
  // The advertisement that earned the reward may fill the whole inventory, as a purchase does.
  bool HasForceUseInventoryLimit() const;

  // Only the single rewards, in order, without the lists and incubators that held them.
  static Rewards ToFlatConcreteList(const Rewards& rewards);
  static Rewards ToFlatConcreteList(const Ptr<Reward>& reward);
  // The same, with the amounts of each currency, and of a pass's experience, added into its first reward, which changes.
  static Rewards ToFlatAndConcatenateConcreteList(const Rewards& rewards);

 protected:
  // Any other value counts as no text. Tells whether there was a value.
  static bool ReadText(const GameServerMap& map, std::string_view key, std::string& text);

 private:
  // What a reward holds in its place; none when it stands for itself.
  virtual const Rewards* Held() const { return nullptr; }
};

}  // namespace Zal
