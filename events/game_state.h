// The large parts of the game, of which the player is in one at a time.
#pragma once
#include <cstdint>

namespace Zal {

// The numbers travel in parameters and analytics.
enum class GameState : int32_t {
  None,
  Bootstrap,
  MainMenu,
  CharacterSheet,
  Drone,
  MatchMaking,
  Battle,
  CreatureViewer,
  ArenaInfo,
  VaVezerode,
  Sanctuary,
  CampaignMap,
  Intersection,
  TourMap,
  IsleOfTrial,
  IotDrone,
  IsleOfTrialHard
};

}  // namespace Zal
