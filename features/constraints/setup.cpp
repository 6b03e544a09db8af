#include "core/setup/setup.h"

#include "features/constraints/constraints.h"
#include "session/player/game_answers.h"

namespace Zal {

const Setup CONSTRAINTS([](Engine::World&) {
  Answer<&RunningGame::MakeConstraint>(&ConstraintHelper::MakeConstraint);
});

}  // namespace Zal
