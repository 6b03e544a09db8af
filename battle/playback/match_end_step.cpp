#include "battle/playback/match_end_step.h"

#include <algorithm>

#include "battle/match/battle_team.h"
#include "battle/match/match_controller.h"
#include "battle/model/match_ended.h"
#include "battle/model/match_update_parameters.h"
#include "commands/account/get_player_status.h"
#include "commands/framework/ask.h"
#include "commands/map/raid_save.h"
#include "commands/rewards/reward.h"
#include "data/records/battles/pve_challenge_progression.h"
#include "events/campaign_events.h"
#include "events/match_events.h"
#include "session/player/player_save.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace Keys = MatchUpdateParameters;

void IntendedMatchEnded::Execute() {
  TakeOverPoints();
  TakeOverProgress();
  Ask(GetPlayerStatus_Request()).Forget();
  DiscoverCreatures();
  Navigation_Persistent_Datas::Instance().VictoryPoints = _result->getParam(Keys::VICTORY_POINTS);
  FinalizeExecution();

  // The boss of a raid falls slowly.
  MatchController& match = MatchController::Instance();
  if (match.Settings.IsBossMode() && HasWon() && !match.RaidEndOfMatchReady)
    return match.MatchEndParametersReady(_result);
  EventDelegate::OnShowUpResultScreen(_result);
  EventDelegate::OnProcessMatchEnded(_result);
}

void IntendedMatchEnded::TakeOverPoints() const {
  for (const auto& score : _result->getParam(Keys::POINTS)) {
    if (const auto player = MatchController::Instance().GetBattlePlayerSeat(score.Key))
      player->Points = static_cast<int32_t>(score.Value);
  }
}

// That of the campaign waits for the result's screen, which tells what is new.
void IntendedMatchEnded::TakeOverProgress() const {
  PlayerSave& save = PlayerSave::Instance();
  const auto challenge = _result->getParam(Keys::PVE_CHALLENGE_PROGRESSION);
  if (challenge && !challenge->TrackingEventId.empty()) {
    save.PVEChallengeProgressions[challenge->TrackingEventId] = challenge;
    for (const auto& timer : challenge->MapObjectTimers) save.MapObjectTimeSaves[timer->Id] = timer;
  }
  if (const auto raid = _result->getParam(Keys::RAID_ID); !raid.empty()) {
    RaidSave& raids = save.Get<RaidSave>();
    if (HasWon()) {
      raids.AddWin(1, raid);
    } else {
      raids.AddLoss(1, raid);
    }
  }
}

void IntendedMatchEnded::DiscoverCreatures() const {
  PlayerSave& save = PlayerSave::Instance();
  save.TryToDiscoverCreatures(_result->getParam(Keys::DISCOVERED_LIST), true);
  for (const auto& reward : _result->getParam(Keys::MATCH_REWARD))
    save.TryToDiscoverCreatures(reward->GetDiscoveredCreatures(), true);
}

bool IntendedMatchEnded::HasWon() const {
  const auto winner = _result->getParam(Keys::WINNER_ID, MatchUpdate_MatchEnded::DRAW);
  const auto teams = _result->getParam(Keys::PLAYER_TEAM);
  return winner >= 0 && winner < std::ssize(teams) && teams[winner]->IsMyTeam();
}

}  // namespace Zal
