#include "session/states/state_trace.h"

#include "engine/fields/enumeration_names.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

std::string TraceOf(GameState state) { return "GameState" + Engine::NameOf(state); }

// The others don't say when they are there.
bool IsTimed(GameState state) {
  using enum GameState;
  return state == MainMenu || state == Sanctuary || state == Battle || state == CharacterSheet ||
         state == Drone || state == IotDrone || state == VaVezerode;
}

}  // namespace

void StateTrace::Start(GameState state, GameState from) {
  if (!IsTimed(state)) return;
  PerformanceTrace::Attributes attributes = PerformanceTrace::Player();
  attributes.emplace_back("from_state", Engine::NameOf(from));
  if (state == GameState::MainMenu || state == GameState::Drone) {
    attributes.emplace_back("num_droneplay", std::to_string(PlayerSave::Instance().NbDroneEnd));
  }
  PerformanceTrace::Start("GameState", TraceOf(state), attributes);
}

void StateTrace::Stop(GameState state, const PerformanceTrace::Attributes& attributes) {
  PerformanceTrace::Stop(TraceOf(state), attributes);
}

}  // namespace Zal
