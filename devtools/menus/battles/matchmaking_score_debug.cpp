#include "devtools/menus/battles/matchmaking_score_debug.h"

#include "engine/interface/canvas.h"
#include "events/debug_menu_events.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/states/current_state.h"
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
                   Show(bracket, min, max, std::to_string(self));
                 });
}

void MatchmakingScoreDebug::OnDisabled() {
  _listeners.Clear();
  _globalMatchmaking = nullptr;
}

void MatchmakingScoreDebug::Show(const std::string& bracket, int64_t min, int64_t max,
                                 const std::string& self) {
  _scores->SetText("bracket " + bracket + ": " + std::to_string(min) + " < " + self + " < " +
                   std::to_string(max));
}

void MatchmakingScoreDebug::OnFrame() {
  BattleParts::SetShown(*_scores, GameStateController::IsValid() && IsAt(GameState::MatchMaking));
  // The networking framework comes later than this.
  if (_globalMatchmaking || !OrvexNetWrapper::IsUsable()) return;
  _globalMatchmaking = OrvexNetWrapper::GetService<OrvexNet::GlobalMatchmaking>();
  _listeners.Add(_globalMatchmaking->WindowBegun, [this](const OrvexNet::MatchmakingMakeRequest& wanted) {
    Show(wanted.PoolId, wanted.MatchPointsLow, wanted.MatchPointsHigh,
         std::to_string(wanted.MatchPointsSelf) + "g");
  });
}

}  // namespace Zal
