// How long an expedition drone is away, what it costs and what it brings. The client shows by these rules what the
// server does by them.
#pragma once
#include <vector>

#include "data/records/resources/resource_cost.h"

namespace Zal {

struct ExpeditionDroneConfig;
struct ExpeditionDroneEvent;

struct ExpeditionTrip {
  std::string Creature;  // the species' GUID
  int64_t Darts = 0;
  // The first trip, to the configuration's own creature, which is short and free. For other creatures it is a usual
  // one.
  bool IsTraining = false;
  bool IsVip = false;  // the player is a member
  // The live event that runs when the drone is sent, or none. It may change the time and the price.
  Ptr<ExpeditionDroneEvent> Event;

  // All answer nothing for a creature that the game doesn't have.
  Ptr<RarityStaticData> Rarity() const;
  int64_t DurationInSec() const;
  std::vector<Ptr<ResourceCost>> Costs() const;
  // How much the event takes off them, in percent.
  int32_t DurationReduction() const;
  int32_t CostReduction() const;
  // What the drone brings is drawn between these.
  int32_t MinDna() const;
  int32_t MaxDna() const;
  // Whether the creature's rarity allows so many darts.
  bool AreDartsValid() const;

 private:
  // None while there is no such creature, or no configuration.
  Ptr<ExpeditionDroneConfig> Rules() const;
  bool IsToTrainingCreature(const ExpeditionDroneConfig& rules) const;
  int32_t Dna(int32_t perDart, const ExpeditionDroneConfig& rules) const;
  std::vector<Ptr<ResourceCost>> CostsOfEvent() const;
};

// What it costs to have a drone back that needs so many seconds more. None without such an offer.
Ptr<ResourceCost> SpeedUpCost(int64_t secondsLeft);
// Whether drones fly to the creature anywhere in the world.
bool IsMetByExpeditions(const std::string& speciesGuid);

}  // namespace Zal
