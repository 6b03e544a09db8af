#include "features/matchmaking/matchmaking_commands.h"

#include "battle/match/match_controller.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/framework/ask.h"
#include "commands/framework/command_results.h"
#include "engine/scene/world.h"
#include "events/battle_tab_events.h"

namespace Zal {

namespace {

Engine::Task<> BeginSearch() {
  const MatchController& match = MatchController::Instance();
  GetMatchmakingScore_Request request;
  request.GameMode = GameModeToString(match.Settings.GameMode);
  request.TournamentEventId = match.EventId;
  const auto asked = Ask(std::move(request));
  const auto answer = co_await asked;
  if (HasSucceeded(answer)) {
    EventDelegate::FireStartMatchmakingWithServerScore(answer->MatchmakingScore);
  } else if (answer && answer->Result == CommandResults::NO_MATCHMAKING) {
    EventDelegate::FireStartBattleClicked();  // not every mode has a score of its own
  } else {
    Engine::World::Current().Get<MatchmakingWait>() = {};
    EventDelegate::FireForceExitMatchmaking();
  }
}

}  // namespace

void AskForMatchmaking() {
  Engine::World::Current().Get<MatchmakingWait>().Block = InputBlock(
      "Opponent being looked for", {"TopBar", "BottomBar", "Menu", "HudMiddle", "MenuOverlay", "Popup"});
  BeginSearch().Forget();
}

}  // namespace Zal
