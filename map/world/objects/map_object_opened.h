// What is recorded when the player has opened something on the map.
#pragma once
#include "commands/rewards/reward.h"
#include "data/records/battles/pve_challenge_progression.h"

namespace Zal {

struct MapObjectOpenEventParameters {
  std::string LocationId;  // empty where it stands at no place of the map
  double Latitude = 0, Longitude = 0;
  double Distance = 0;  // from the player, in kilometres
  double ProminenceScore = 0;
  Engine::Ptr<MapObjectTimeSave> SupplyDropSave;
  std::string MapObjectType, DistanceValue, EventTrackingId;
  bool AdPresent = false, AdWatched = false;
  Reward::Rewards Rewards;
};

}  // namespace Zal
