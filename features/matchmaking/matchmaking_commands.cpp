#include "features/matchmaking/matchmaking_commands.h"

#include "battle/match/match_controller.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/framework/ask.h"
#include "commands/framework/command_results.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "engine/scene/world.h"
#include "events/battle_tab_events.h"
#include "events/shell_events.h"
#include "features/matchmaking/match_making_main.h"
#include "session/states/game_state_controller.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

Engine::Task<> BeginSearch() {
  const MatchController& match = MatchController::Instance();
  GetMatchmakingScore_Request request;
  request.GameMode = GameModeToString(match.Settings.GameMode);
  request.TournamentEventId = match.EventId;
  const auto answer = co_await Ask(std::move(request));
  // Not every mode has a score of its own.
  const bool hasNone = answer && answer->Result == CommandResults::NO_MATCHMAKING;
  if (!hasNone && !HasSucceeded(answer)) {
    Engine::World::Current().Get<MatchmakingWait>() = {};
    EventDelegate::FireForceExitMatchmaking();
    EventDelegate::TellFailure();
    co_return;
  }
  const int64_t score = hasNone ? 0 : answer->MatchmakingScore;
  hasNone ? EventDelegate::FireStartBattleClicked()
          : EventDelegate::FireStartMatchmakingWithServerScore(score);
  const auto search = New<Parameters>();
  search->addParam(SearchParameters::SCORE, score);
  OpenSearch(search);
}

}  // namespace

void AskForMatchmaking() {
  Engine::World::Current().Get<MatchmakingWait>().Block = InputBlock(
      "Opponent being looked for", {"TopBar", "BottomBar", "Menu", "HudMiddle", "MenuOverlay", "Popup"});
  BeginSearch().Forget();
}

void OpenSearch(const Ptr<Parameters>& search) {
  EventDelegate::OnAskForMatchMaking(search);
  EventDelegate::FireCombatButtonState(true);
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Battle_Opening"));
  LoadingScreenManager::Instance().ShowLoadingScreen(GameState::Battle);
  GameStateController::GoToMatchMaking(search);
}

}  // namespace Zal
