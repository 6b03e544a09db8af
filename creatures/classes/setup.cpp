#include "core/setup/setup.h"

#include "creatures/classes/popup_class_info.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup CREATURE_CLASSES([](Engine::World& world) { DefinePopup<PopupClassInfo>(world); });

}  // namespace Zal
