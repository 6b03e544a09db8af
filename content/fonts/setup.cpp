#include "core/setup/setup.h"

#include "content/fonts/font_manager.h"
#include "core/setup/definitions.h"

namespace Zal {

const Setup FONTS([](Engine::World& world) { DefineManager<FontManager>(world); });

}  // namespace Zal
