// On some nodes of the trial isles, the player hunts a creature with the drone. What its darts can bring at most is known, so
// that nobody claims more.
#include <algorithm>
#include <limits>

#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/isles/isles.h"
#include "backend/player/creatures.h"
#include "backend/player/drone.h"
#include "commands/isles/isle_messages.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/map/isle_config.h"
#include "data/records/map/isle_data.h"

namespace Backend {

using namespace Zal;

namespace {

struct Hits {
  int64_t Dna, Centre, InARow;
};

// What so many of its darts can have brought. A hunt ends with its last hit.
Hits Believe(const IOTDroneCompleted_Request& request, const CreatureStaticData& species, int64_t darts) {
  const auto config = GetConfiguration<IsleConfig>();
  const int64_t mostHits = config && config->MaxDroneHitsPerSession > 0 ? config->MaxDroneHitsPerSession
                                                                        : std::numeric_limits<int64_t>::max();
  const int64_t hits = std::min(request.HitCount, mostHits);
  const int64_t centre = std::clamp<int64_t>(request.DirectHitCount, 0, std::min(darts, mostHits));
  const int64_t premium = std::clamp<int64_t>(request.PremiumDartsUsed, 0, darts);
  const int64_t most = MostDna(species, darts - premium, hits, centre, premium);
  return {.Dna = std::clamp<int64_t>(request.DnaAmount, 0, most),
          .Centre = centre,
          .InARow = std::clamp<int64_t>(request.ConsecutiveDirectHits, 0, centre)};
}

int64_t AmountFor(SpecialObjectiveKind kind, const Hits& hits) {
  switch (kind) {
    case SpecialObjectiveKind::DroneCollectDna:
    case SpecialObjectiveKind::DroneCollectDnaLimitedDarts:
      return hits.Dna;
    case SpecialObjectiveKind::DroneConsecutiveDirectHits:
      return hits.InARow;
    default:
      return hits.Centre;
  }
}

// The hunt goes on for the other objective, so that one with few darts counts those that it has taken.
bool AreAllMet(const DroneNodeTierData& tier, const IOTDroneCompleted_Request& request,
               const CreatureStaticData& species) {
  std::vector<Ptr<IOTSpecialObjectiveData>> objectives = tier.DroneRequirements;
  std::erase(objectives, nullptr);
  objectives.resize(std::min(objectives.size(), DroneNodeTierData::MAX_REQUIREMENTS));
  for (size_t i = 0; i < objectives.size(); ++i) {
    const IOTSpecialObjectiveData& objective = *objectives[i];
    const int32_t mostDarts = objective.GetDroneMaxDarts();
    int64_t darts = std::max<int64_t>(request.DartsUsed, 0);
    if (mostDarts > 0 && i < request.DartsWhenMet.size())
      darts = std::clamp<int64_t>(request.DartsWhenMet[i], 0, darts);
    const Hits hits = Believe(request, species, darts);
    const bool isMet = AmountFor(objective.GetKind(), hits) >= objective.GetDroneRequiredAmount();
    if (!isMet || (mostDarts > 0 && darts > mostDarts)) return false;
  }
  return true;
}

void Start(Session& session, const IOTDroneStart_Request& request, IOTDroneStart_Response& answer) {
  Account& player = *session.Player;
  const auto node =
      NodeToPayFor(player, request.EventId, request.IsleId, request.NodeGuid).Data.As<DroneIsleNodeData>();
  if (!node || node->CreatureData.Guid != request.CreatureGuid || !node->CreatureData.GetNoWarning())
    throw Refused(CommandResults::INPUT_INVALID);
  player.Get<Isles>().Hunt = request.NodeGuid;
  answer.CreatureGuid = request.CreatureGuid;
  if (!player.Get<Creatures>().Discover(request.CreatureGuid)) return;
  answer.NewCreatureDiscovered = true;
  player.Did(CreatureDiscovered{request.CreatureGuid});
}

// What the first step asks passes the node, and is paid once. Darts are gone either way.
void Complete(Session& session, const IOTDroneCompleted_Request& request,
              IOTDroneCompleted_Response& answer) {
  Account& player = *session.Player;
  const OpenNode open = EnteredNodeOf(player, request.EventId, request.IsleId, request.NodeGuid);
  const auto node = open.Data.As<DroneIsleNodeData>();
  const auto species = node ? node->CreatureData.GetNoWarning() : nullptr;
  if (!species || player.Get<Isles>().Hunt != request.NodeGuid) throw Refused(CommandResults::INPUT_INVALID);
  Payout payout(player);
  const int64_t darts = std::max<int64_t>(request.DartsUsed, 0);
  const int64_t premium = std::clamp<int64_t>(request.PremiumDartsUsed, 0, darts);
  payout.TakeDarts(darts - premium, premium);
  player.Get<Isles>().Hunt.clear();
  const auto tier = node->GetFirstTier();
  answer.PlayerWon = !tier || AreAllMet(*tier, request, *species);
  if (answer.PlayerWon) {
    TakeTicket(payout, player, *open.Isle, *open.Progress);
    for (const auto& reward : tier ? tier->RewardList : decltype(tier->RewardList)())
      if (reward && reward->RewardItem) payout.Give(*reward->RewardItem);
    answer.RequiredNodesToUnlock = PassNode(*open.Progress, request.NodeGuid);
  }
  answer.NodeGuid = request.NodeGuid;
  answer.Save = IslesOf(player);
  payout.Tell(answer);
}

}  // namespace

const Area ISLE_HUNTS([](CommandTable& commands) {
  commands.Add<IOTDroneStart_Request>(&Start);
  commands.Add<IOTDroneCompleted_Request>(&Complete);
});

}  // namespace Backend
