#include "core/setup/setup.h"

#include "session/states/bootstrap_state.h"
#include "session/states/creature_viewer_state.h"
#include "session/states/intersection_state.h"
#include "session/states/node_map_states.h"

namespace Zal {

const Setup GAME_STATES([](Engine::World& world) {
  DefineGameState<Bootstrap_State>(world, GameState::Bootstrap);
  DefineGameState<Intersection_State>(world, GameState::Intersection);
  DefineGameState<CreatureViewer_State>(world, GameState::CreatureViewer);
  DefineGameState<CampaignMap_State>(world, GameState::CampaignMap);
  DefineGameState<TourMap_State>(world, GameState::TourMap);
  DefineGameState<IsleOfTrial_State>(world, GameState::IsleOfTrial);
});

}  // namespace Zal
