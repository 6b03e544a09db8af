#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "session/login/not_enough_space_on_demand_manager.h"
#include "session/login/popup_ban.h"
#include "session/login/popup_legal.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup LOGIN([](Engine::World& world) {
  DefineManager<NotEnoughSpaceOnDemandManager>(world);
  DefinePopup<PopupBan>(world);
  DefinePopup<PopupLegal>(world);
});

}  // namespace Zal
