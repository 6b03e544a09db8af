#include "session/login/login_popups.h"

#include "session/login/popup_ban.h"
#include "session/login/popup_legal.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

void DefineLoginPopups(Engine::Templates& templates) {
  DefinePopup<PopupBan>(templates);
  DefinePopup<PopupLegal>(templates);
}

}  // namespace Zal
