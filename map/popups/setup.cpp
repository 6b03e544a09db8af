#include "core/setup/setup.h"

#include "map/popups/popup_supply_drop_focus_view.h"

namespace Zal {

const Setup MAP_POPUPS([](Engine::World& world) { DefineFocusPopup<PopupSupplyDropFocusView>(world); });

}  // namespace Zal
