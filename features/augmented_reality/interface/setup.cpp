#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/augmented_reality/interface/ar_navigation.h"
#include "features/augmented_reality/interface/va_vezerode_state.h"
#include "features/augmented_reality/scene/ar_analytics.h"

namespace Zal {

const Setup AUGMENTED_REALITY([](Engine::World& world) {
  DefineGameState<VaVezerode_State>(world, GameState::VaVezerode);
  DefineScene<GameSceneManager, ArAnalytics, ARNavigation>(world, GameSceneManager::SCENE);
});

}  // namespace Zal
