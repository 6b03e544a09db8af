#include "features/matchmaking/matchmaking_commands.h"

#include "battle/match/match_controller.h"
#include "events/battle_tab_events.h"
#include "events/command_events.h"
#include "features/matchmaking/match_making_state.h"

namespace Zal {

void AskForMatchmaking() {
  MatchMaking_State2::SetBlockUiInputs(true);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::MATCHMAKING_SCORE);
}

void GetMatchmakingScore_Dispatcher::Fill(GetMatchmakingScore_Request& request) {
  const MatchController& match = MatchController::Instance();
  request.GameMode = GameModeToString(match.Settings.GameMode);
  request.TournamentEventId = match.EventId;
}

void GetMatchmakingScore_Dispatcher::CommandCallBack(const Ptr<GetMatchmakingScore_Response>& response) {
  if (HasSucceeded(response))
    return EventDelegate::FireStartMatchmakingWithServerScore(response->MatchmakingScore);
  // Not every mode has a score of its own.
  if (response && response->Result == CommandResults::NO_MATCHMAKING)
    return EventDelegate::FireStartBattleClicked();
  MatchMaking_State2::SetBlockUiInputs(false);
  EventDelegate::FireForceExitMatchmaking();
  if (response)
    LogResult(CommandId, response->Result, {{CommandResults::INVALID, "Tournament event id is invalid"}});
}

}  // namespace Zal
