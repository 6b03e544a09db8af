// All that one command takes from a player and gives him. The answer tells it in the form in which clients
// expect it:
//
//   Payout payout(*session.Player);
//   payout.Take(SorvelResourceType::Softcash, price);  // refuses the command when he has less
//   payout.Give(mission->Reward.Get());
//   payout.Tell(answer);                               // any answer that is a RewardAnswer
//
// The totals leave out what the rewards bring: the client adds that when it has shown them. Take first, then
// give.
#pragma once
#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "backend/framework/account.h"
#include "backend/framework/refused.h"
#include "backend/rewards/draw.h"
#include "commands/rewards/reward_answer.h"
#include "data/records/achievements/creature_requirements.h"
#include "data/records/achievements/resource_requirements.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Backend {

// --- Deeds (backend/framework/deeds.h)

struct ResourceGained {
  int32_t TypeId = 0;
  int64_t Amount = 0;
  int64_t Overflow = 0;  // of the amount, what he couldn't hold
  Zal::CollectionContext Context{};
};
struct ResourceSpent {
  int32_t TypeId = 0;
  int64_t Amount = 0;
};
struct CollectibleReceived {
  std::string Guid;
};
// With each incubator that is paid: what is in it is his at once.
struct IncubatorOpened {
  Zal::CollectingIncubatorRequirement::IncubatorType Type;
};
// The feature that hears of these keeps them.
struct PassExperienceGained {
  int64_t Amount = 0;
  std::string Pass;  // the season's event
};
struct BattleIncubatorWon {
  Engine::Ptr<Zal::RewardData> Incubator;
};

// What is bought may fill the whole inventory, and so may mails and prizes, which clients show as purchases. Reset tokens
// and DNA for any creature do so only for real money.
enum class PayoutKind { Play, Purchase, RealMoneyPurchase };

class Payout {
 public:
  explicit Payout(Account& player, PayoutKind kind = PayoutKind::Play) : _player(player), _kind(kind) {}

  void Take(int32_t typeId, int64_t amount, const char* refusal = CommandResults::NOT_ENOUGH_RESOURCES);
  void Take(Zal::SorvelResourceType type, int64_t amount,
            const char* refusal = CommandResults::NOT_ENOUGH_RESOURCES) {
    Take(static_cast<int32_t>(type), amount, refusal);
  }
  void Take(const std::vector<Engine::Ptr<Zal::ResourceCost>>& price,
            const char* refusal = CommandResults::NOT_ENOUGH_RESOURCES);
  void TakeDarts(int64_t common, int64_t premium);
  // Gives what is no reward: it is part of the totals. Answers how much he could hold.
  int64_t Add(const Zal::ResourceTypeData& resource, int64_t amount);
  // Draws what the reward holds, and pays it. Without one, the command is refused: what he claims stays his.
  void Give(const Engine::Ptr<Zal::RewardData>& reward, int64_t times = 1);
  void Give(const Zal::IRewardItem& item);
  void Give(const Zal::ResourceTypeData& resource, int64_t amount);
  // The species' DNA as a reward; none for less than 1.
  void GiveDna(const Zal::CreatureStaticData& species, int64_t amount);

  // Fills the answer with all this, and keeps what the player has yet to see.
  void Tell(Zal::RewardAnswer& answer) const;
  std::vector<Zal::TypeAmount> Totals() const;
  const std::vector<Engine::Ptr<OrvexNet::GameServerMap>>& Rewards() const { return _rewards; }
  // What the rewards brought of each resource, as far as he could hold it.
  const std::map<int32_t, int64_t>& Given() const { return _given; }
  // Where the player has it from, for goals that ask. What he can't hold is mailed to him, but for most of what he finds on
  // the map (Geoloc).
  Zal::CollectionContext Context{};
  Zal::CollectingIncubatorRequirement::IncubatorType Incubators{};
  // How much of a resource the rewards may bring altogether, by its TypeId; none: as much as they hold.
  std::function<std::optional<int64_t>(int32_t typeId)> MostOf;
  // How the rewards were drawn, for developers (draw.h).
  std::vector<std::string> Ways;

 private:
  using Descriptor = Engine::Ptr<OrvexNet::GameServerMap>;

  // None for what can't be given.
  Descriptor Pay(const Drawn& drawn);
  Descriptor PayResource(const Zal::ResourceTypeData& resource, int64_t amount);
  // Up to what he may have; answers the difference.
  int64_t Hold(const Zal::ResourceTypeData& resource, int64_t amount);
  bool MayFillInventory(const Zal::ResourceTypeData& resource) const;
  Descriptor PayCollectible(const Zal::CollectibleTypeData& collectible);
  Descriptor PayIncubator(const Drawn& incubator);
  void Discover(const Zal::CreatureDNAResource& dna);

  Account& _player;
  const PayoutKind _kind;
  std::set<int32_t> _told;
  std::map<int32_t, int64_t> _given;
  std::vector<Descriptor> _rewards;
};

}  // namespace Backend
