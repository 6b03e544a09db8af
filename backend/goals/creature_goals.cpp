// What collecting and raising creatures is worth to goals. Those that ask for creatures themselves, or for their levels,
// look at what the player has (present_amount.h).
#include <algorithm>

#include "backend/goals/creature_filter.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/creatures.h"
#include "backend/player/donations.h"
#include "backend/player/drone.h"
#include "backend/player/evolution.h"
#include "backend/player/expeditions.h"
#include "backend/player/sanctuaries.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "data/manager/data_manager.h"
#include "data/records/achievements/creature_requirements.h"
#include "data/records/achievements/drone_requirements.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// --- DNA

// Empty for what isn't DNA of such a creature from such a place.
std::string SpeciesOf(const ResourceGained& gain, CollectionContext context,
                      const Ptr<CreatureCategoryFilterList>& filters, Tally& tally) {
  // Other resources, such as coins, give a null here and end in the empty string, which callers
  // take for a no. The null check has to come before the species is read for the filters.
  const auto dna =
      DataManager::Instance().GetResource<ResourceTypeData>(gain.TypeId).As<CreatureDNAResource>();
  const bool isFromThere = context == CollectionContext::Any || context == gain.Context;
  if (!dna || !isFromThere || !Passes(tally.Player, filters, dna->CreatureData.Guid)) return "";
  return dna->CreatureData.Guid;
}

void CollectDna(const ResourceGained& gain, const CollectDnaRequirement& asked, Tally& tally) {
  // Counts the amount of DNA, not the number of gains: 40 and then 30 are worth 70.
  if (!SpeciesOf(gain, asked.CollectionContext, asked.Dna, tally).empty()) tally.Add(gain.Amount);
}

void CollectDnaOfSeveral(const ResourceGained& gain, const CollectDnaDifferentCreaturesRequirement& asked,
                         Tally& tally) {
  const std::string species = SpeciesOf(gain, asked.CollectionContext, asked.Dna, tally);
  // The amounts are kept apart by species, and a species counts once it has the DNA asked for.
  // With 35 asked, 40 of one species and 30 of another are worth 1.
  if (!species.empty()) tally.AddEach(species, gain.Amount, asked.TargetDnaAmount);
}

// Counts donations, however much DNA was given.
void Donate(const DnaDonated& gift, const GiveDonationRequirement& asked, Tally& tally) {
  if (Passes(tally.Player, asked.DonatedDna, gift.Species)) tally.Add(1);
}
void AskForDna(const DnaRequested& gift, const RequestDonationRequirement& asked, Tally& tally) {
  if (Passes(tally.Player, asked.RequestDna, gift.Species)) tally.Add(1);
}

void Fuse(const CreaturesFused& fusion, const FuseDnaRequirement& asked, Tally& tally) {
  if (!Passes(tally.Player, asked.Dna, fusion.Hybrid)) return;
  // Dna is the total of all fusions made at once, so a single fusion is taken as the average: 30
  // DNA in 3 fusions is 10, rounded down where it doesn't divide evenly. The max keeps a count of
  // 0 from dividing by zero.
  if (asked.InOneFusion) {
    tally.AddBest(fusion.Dna / std::max<int64_t>(fusion.Times, 1));
  } else {
    tally.Add(fusion.Dna);
  }
}

void Discover(const CreatureDiscovered& found, const CreatureDiscoveredRequirement& asked, Tally& tally) {
  if (Passes(tally.Player, asked.DiscoveredCreature, found.Species)) tally.Add(1);
}

// --- Drones

void ThrowDarts(const DroneGameFinished& game, const DartThrowRequirement& asked, Tally& tally) {
  if (!Passes(tally.Player, asked.DartedCreature, game.Species)) return;
  // The last case stands for darts that missed: 10 darts with 6 hits are 4. A new hit type without
  // its own case would be counted as a miss, too.
  const int64_t thrown = asked.HitType == DartHitType::AnyFire  ? game.Darts
                         : asked.HitType == DartHitType::Hit    ? game.Hits
                         : asked.HitType == DartHitType::Direct ? game.CentreHits
                                                                : game.Darts - game.Hits;
  // Sessions with 4, 1 and 0 misses are worth 4 if one session has to do, and 5 together.
  if (asked.SameDroneSession) {
    tally.AddBest(thrown);
  } else {
    tally.Add(thrown);
  }
}

void ReachDna(const DroneGameFinished& game, const DroneHighScoreRequirement& asked, Tally& tally) {
  // Counts the sessions that reach the threshold, not their DNA. Reaching it exactly is enough.
  if (game.Dna >= asked.HighScoreThreshold && Passes(tally.Player, asked.DronedCreature, game.Species))
    tally.Add(1);
}

void ReachScore(const DroneGameFinished& game, const DroneScoreRequirement& asked, Tally& tally) {
  // The score has to be in the list itself; a better one doesn't stand in for it. If Good alone is
  // listed, Great isn't counted, and an empty list counts nothing.
  if (Engine::Contains(asked.RequiredDroneScores, game.Score) &&
      Passes(tally.Player, asked.DronedCreature, game.Species))
    tally.Add(1);
}

void Fly(const DroneGameFinished& game, const DroneSessionRequirement& asked, Tally& tally) {
  if (!Passes(tally.Player, asked.DronedCreature, game.Species)) return;
  // Three flights, two of them for the same species, are worth 2 if the creatures have to differ
  // and 3 otherwise.
  if (asked.HasToBeDifferentCreatures) {
    tally.AddEach(game.Species, 1);
  } else {
    tally.Add(1);
  }
}

void SendDrone(const ExpeditionDroneSent& drone, const SendExpeditionDroneRequirement& asked, Tally& tally) {
  if (Passes(tally.Player, asked.CreatureForExpeditionDrone, drone.Species)) tally.Add(1);
}

void CollectDrone(const ExpeditionDroneCollected& drone, const CollectExpeditionDroneDnaRequirement& asked,
                  Tally& tally) {
  // Adds the DNA brought back, whereas SendDrone counts the drones.
  if (Passes(tally.Player, asked.CreatureForExpeditionDrone, drone.Species)) tally.Add(drone.Dna);
}

// --- Sanctuaries

void LeaveInSanctuary(const CreatureLeftInSanctuary& left, const PlaceSanctuaryCreaturesRequirement& asked,
                      Tally& tally) {
  if (Passes(tally.Player, asked.SanctuaryCreature, left.Species)) tally.Add(1);
}

void Care(const CreatureCaredFor& care, const CaringInSanctuariesRequirement& asked, Tally& tally) {
  const auto kind = static_cast<SorvelResourceType>(care.ResourceId);
  // Resources other than food and interaction are taken for play, so a new kind of care needs a
  // case here. In the requirement, Invalid means that any care will do.
  const CaringType type = kind == SorvelResourceType::Caring_Food          ? CaringType::Food
                          : kind == SorvelResourceType::Caring_Interaction ? CaringType::Interaction
                                                                           : CaringType::Play;
  const bool isMeant = asked.CaringType == CaringType::Invalid || asked.CaringType == type;
  if (isMeant && Passes(tally.Player, asked.Dna, care.Species)) tally.Add(1);
}

}  // namespace

// Functions are grouped by the deed they look at. One that isn't listed here compiles but never
// counts.
const Area CREATURE_GOALS([](Deeds& deeds) {
  Count(deeds, &CollectDna, &CollectDnaOfSeveral);
  Count(deeds, &Donate);
  Count(deeds, &AskForDna);
  Count(deeds, &Fuse);
  Count(deeds, &Discover);
  Count(deeds, &ThrowDarts, &ReachDna, &ReachScore, &Fly);
  Count(deeds, &SendDrone);
  Count(deeds, &CollectDrone);
  Count(deeds, &LeaveInSanctuary);
  Count(deeds, &Care);
  // What only changes what the player has.
  Count<CreatureCreated>(deeds);
  // Without functions, Count still sends a GoalProgress. It adds nothing itself, but makes AddTo
  // read the present amount again for goals that depend on what the player has; the others keep
  // theirs.
  Count<CreatureEvolved>(deeds);
  Count<LevelReached>(deeds);
  Count<HoldingsChanged>(deeds);
});

}  // namespace Backend
