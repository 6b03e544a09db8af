/*
 * Registers the creature viewer's screen as a scene when this Setup runs on a world.
 */
#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "devtools/viewer/creature_viewer_screen.h"

namespace Zal {

const Setup VIEWER([](Engine::World& world) {
  DefineScene<CreatureViewerScreen>(world, CreatureViewerScreen::SCENE);
});

}  // namespace Zal
