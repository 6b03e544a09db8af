/*
 * Adds the popups that features share to the templates it is given. Nine types make ten templates,
 * because one of them is defined under two ids.
 */
#include "ui/popups/generic/generic_popups.h"

#include "ui/popups/generic/notices.h"
#include "ui/popups/generic/popup_basic.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/generic/popup_permissions.h"
#include "ui/popups/generic/popup_restore.h"
#include "ui/popups/generic/popup_speed_warning.h"
#include "ui/popups/generic/popup_yes_no.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

void DefineGenericPopups(Engine::Templates& templates) {
  DefinePopup<PopupBasic>(templates);
  DefinePopup<PopupInfo>(templates);
  DefinePopup<PopupLobbyTransfer>(templates);
  DefinePopup<PopupOk>(templates);
  DefinePopup<PopupOkAnnoying>(templates);
  DefinePopup<PopupPermissions>(templates);
  DefinePopup<PopupRestore>(templates);
  DefinePopup<PopupSpeedWarning>(templates);
  DefinePopup<PopupYesNo>(templates);
  // The same class again, so this time the id has to be passed; the definition above uses none.
  DefinePopup<PopupYesNo>(templates, PopupYesNo::POPUP_PERMISSION_ID);
}

}  // namespace Zal
