#include "devtools/menus/battles/matchmaking_score_debug.h"

#include "engine/interface/canvas.h"
#include "events/debug_menu_events.h"
#include "session/states/game_state_controller.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

void MatchmakingScoreDebug::ArrangeTemplate() {
  constexpr Engine::Vector2 SIZE{1000, 60};
  Owner().Add<Engine::Canvas>().SetSortingLayer("Error");
  BattleParts::PlaceLabel(*_scores, {}, SIZE, 34);
  BattleParts::Place(*_scores, {0.5f, 1}, {0, -120}, SIZE);
  _scores->IsRaycastTarget = false;
}

void MatchmakingScoreDebug::OnEnabled() {
  _listeners.Add(EventDelegate::LocalMatchmakingScoreDebug,
                 [this](const std::string& bracket, int64_t min, int64_t max, int64_t self) {
                   _scores->SetText("bracket " + bracket + ": " + std::to_string(min) + " < " +
                                    std::to_string(self) + " < " + std::to_string(max));
                 });
}

void MatchmakingScoreDebug::OnFrame() {
  BattleParts::SetShown(*_scores,
                        GameStateController::IsValid() &&
                            GameStateController::Instance().IsInCurrentState(GameState::MatchMaking));
}

}  // namespace Zal
