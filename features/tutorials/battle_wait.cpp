#include "features/tutorials/battle_wait.h"

#include "engine/scene/world.h"
#include "events/match_events.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/shell/loading_screen_manager.h"

namespace Zal {

namespace {

bool IsMenuState() {
  const GameStateController& game = GameStateController::Instance();
  return game.IsInCurrentState(GameState::MainMenu) || game.IsInCurrentState(GameState::CampaignMap);
}

}  // namespace

bool IsInMenu() {
  return IsMenuState() && ScrollRectSnap::IsValid() &&
         !LoadingScreenManager::Instance().IsLoadingScreenActive();
}

Engine::Routine SeeBattleThrough() {
  constexpr double PATIENCE = 20;  // seconds, until it is there
  bool isCancelled = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::MatchCreationCanceled, [&isCancelled](const auto&...) { isCancelled = true; });
  for (double waited = 0; IsMenuState() && waited < PATIENCE && !isCancelled;
       waited += Engine::World::Current().Clock.UnscaledDelta())
    co_await Engine::NextFrame();
  co_await Engine::Until(&IsInMenu);
}

}  // namespace Zal
