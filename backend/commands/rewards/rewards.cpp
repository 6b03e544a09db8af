// Rewards for new arenas, and what developers give themselves or take.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/player/creatures.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "backend/tracking/resource_report.h"
#include "commands/creatures/resource_transformation.h"
#include "commands/rewards/arena_reward.h"
#include "commands/rewards/collect_reward.h"
#include "data/framework/link.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/resources/resource_type_data.h"

namespace Backend {

using namespace Zal;

namespace {

// An unknown reward id is refused before a payout exists, so a refusal leaves the account as it
// was.
void Collect(Session& session, const CollectReward_Request& request, CollectReward_Response& answer) {
  RequireDeveloper(session);
  const auto reward = DataLink<RewardData>(request.RewardId).GetNoWarning();
  if (!reward) throw Refused(CommandResults::INVALID_ID);
  Payout payout(*session.Player);
  payout.Give(reward);
  payout.Tell(answer);
}

// Once for each arena that his trophies have brought him to.
void GrantArena(Session& session, const GetArenaUnlockedReward_Request& request,
                GetArenaUnlockedReward_Response& answer) {
  Status& status = session.Player->Get<Status>();
  const auto arena = DataManager::Instance()
                         .GetArenaData(static_cast<int32_t>(request.UnlockedRewardArena))
                         .As<ArenaStaticData>();
  // Arenas are claimed in rising order, each once. With UnlockedRewardArena at 3, asking for 3 or
  // 2 is refused, and 4 is granted if the trophies suffice. The better of highest and current
  // trophies counts, so losing some later takes no claim away.
  const bool isReached = arena && arena->TypeId > status.UnlockedRewardArena &&
                         std::max(status.HighestTrophies, status.Trophies) >= arena->TrophiesNeeded;
  if (!isReached) throw Refused(CommandResults::ARENA_REWARD_FAIL_TO_GET);
  status.UnlockedRewardArena = arena->TypeId;
  Payout payout(*session.Player);
  // An arena without a reward still counts as claimed: the status has moved on already, and
  // nothing is put into the payout.
  if (const auto reward = arena->RewardArenaUnlocked.GetNoWarning()) payout.Give(reward);
  payout.Tell(answer);
  answer.PlayerStatus = New<PlayerStatus>(status);
}

void Transform(Session& session, const ResourceTransformation_Request& request,
               ResourceTransformation_Response& answer) {
  if (!request.IncreasedResources.empty()) RequireDeveloper(session);
  ResourceReport::Omit(*session.Player);                          // only developers' menus ask for less, too
  Payout payout(*session.Player, PayoutKind::RealMoneyPurchase);  // which fills the whole inventory
  const Creatures& creatures = session.Player->Get<Creatures>();
  // Remembers how many creatures were discovered before the payout, as adding resources may
  // discover more. Those are expected at the end of the list: with 5 before and 7 after, entries 5
  // and 6 go into the answer.
  const size_t known = creatures.Discovered.size();
  for (const TypeAmount& less : request.DecreasedResources)
    payout.Take(static_cast<int32_t>(less.ResourceType), less.ResourceAmount);
  for (const TypeAmount& more : request.IncreasedResources) {
    const auto resource =
        DataManager::Instance().GetResource<ResourceTypeData>(static_cast<int32_t>(more.ResourceType));
    // An unknown resource is refused, and so is a negative amount, which would turn a gift into a
    // taking.
    if (!resource || more.ResourceAmount < 0) throw Refused(CommandResults::INPUT_INVALID);
    payout.Add(*resource, more.ResourceAmount);
  }
  // Read after both loops, so the totals hold what was taken as well as what was added.
  answer.Resources = payout.Totals();
  for (size_t i = known; i < creatures.Discovered.size(); i++)
    answer.Creatures.push_back(creatures.FindDiscovered(creatures.Discovered[i]->CreatureDataId));
}

}  // namespace

const Area REWARDS([](CommandTable& commands) {
  commands.Add<CollectReward_Request>(&Collect);
  commands.Add<GetArenaUnlockedReward_Request>(&GrantArena);
  commands.Add<ResourceTransformation_Request>(&Transform);
});

}  // namespace Backend
