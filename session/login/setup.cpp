#include "core/setup/setup.h"

#include "session/login/popup_ban.h"
#include "session/login/popup_legal.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup LOGIN([](Engine::World& world) {
  DefinePopup<PopupBan>(world);
  DefinePopup<PopupLegal>(world);
});

}  // namespace Zal
