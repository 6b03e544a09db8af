#include "core/setup/setup.h"

#include "content/fonts/font_manager.h"
#include "content/fonts/font_materials.h"
#include "content/fonts/font_styles.h"
#include "core/setup/definitions.h"
#include "engine/scene/world.h"

namespace Zal {

const Setup FONTS([](Engine::World& world) {
  DefineManager<FontManager>(world);
  DefineFontMaterials(world);
  world.Get<FontStyles>();  // before the first template is built
});

}  // namespace Zal
