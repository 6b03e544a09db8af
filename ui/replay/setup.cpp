#include "core/setup/setup.h"

#include "ui/battle/mode_parts.h"
#include "ui/replay/replay_controls.h"

namespace Zal {

const Setup REPLAY([](Engine::World& world) {
  DefineBattlePart<ReplayControls>(world, &GameModeSettings::IsReplay);
});

}  // namespace Zal
