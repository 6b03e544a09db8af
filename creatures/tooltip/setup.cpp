#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "creatures/tooltip/popup_creature_tool_tip.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup CREATURE_TOOLTIP([](Engine::World& world) {
  DefinePopup<PopupCreatureToolTip>(world);
  DefineManager<CreatureTooltipController>(world);
});

}  // namespace Zal
