// The way into a battle against the computer: the player picks his team, the server makes the match, and the
// client joins it. Main thread only.
//
//   StartPveBattle({.Strategy = New<PveChallengeInitializeStrategy>(challenge, wins),
//                   .Mode = GameMode::PvEChallenge, .DeckId = eventId, .Options = parameters});
//   StartCampaignMission("mission_meadow_1");
#pragma once
#include "core/params/parameters.h"
#include "data/records/battles/game_mode.h"
#include "ui/team_selection/pve_initialize_strategy.h"

namespace Zal {

struct PveBattle {
  Ptr<PveInitializeStrategy> Strategy;
  GameMode Mode = GameMode::PvEChallenge;
  // Under which the player's last team is kept.
  std::string DeckId;
  // What the server needs besides the team: the mode's keys of BattleInputCommandParameters.
  Ptr<Parameters> Options = Engine::New<Parameters>();
  // He has chosen, and the server is asked for the match. May be none.
  std::function<void()> WhenStarted;
};

// At once, when the battle leaves the player nothing to choose.
void StartPveBattle(const PveBattle& battle);

// Nothing happens for a mission that isn't there. The server refuses one that isn't open yet.
void StartCampaignMission(const std::string& missionGuid);
// The same without a choice: the first creatures that may take part fight.
void FightCampaignMission(const std::string& missionGuid);

}  // namespace Zal
