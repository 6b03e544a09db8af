// The large parts of the game, of which the player is in one at a time.
#pragma once
#include <array>
#include <cstdint>

#include "engine/fields/value_type.h"

namespace Zal {

// The numbers travel in parameters and in the codes of errors.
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

inline constexpr std::array<Engine::EnumerationName, 17> GAME_STATE_NAMES = {{
    {0, "None"},
    {1, "Bootstrap"},
    {2, "MainMenu"},
    {3, "CharacterSheet"},
    {4, "Drone"},
    {5, "MatchMaking"},
    {6, "Battle"},
    {7, "CreatureViewer"},
    {8, "ArenaInfo"},
    {9, "VaVezerode"},
    {10, "Sanctuary"},
    {11, "CampaignMap"},
    {12, "Intersection"},
    {13, "TourMap"},
    {14, "IsleOfTrial"},
    {15, "IotDrone"},
    {16, "IsleOfTrialHard"},
}};
constexpr std::span<const Engine::EnumerationName> NamesOf(GameState) { return GAME_STATE_NAMES; }

}  // namespace Zal
