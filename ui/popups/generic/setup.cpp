#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "ui/popups/generic/notices.h"
#include "ui/popups/generic/popup_action_cost_with_back.h"
#include "ui/popups/generic/popup_basic.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_deeplink.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/generic/popup_leave_conversion.h"
#include "ui/popups/generic/popup_not_enough_space.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/popups/generic/popup_permissions.h"
#include "ui/popups/generic/popup_raid_warning.h"
#include "ui/popups/generic/popup_tutorial.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/popups/generic/popup_web_link.h"
#include "ui/popups/generic/popup_yes_no.h"
#include "ui/popups/generic/store_popups.h"
#include "ui/popups/generic/top_notifications.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup GENERIC_POPUPS([](Engine::World& world) {
  DefinePopup<PopupActionCostWithBack>(world);
  DefinePopup<PopupBasic>(world);
  DefinePopup<PopupDeeplink>(world);
  DefinePopup<PopupConfirmation>(world);
  DefinePopup<PopupIapLoading>(world);
  DefinePopup<PopupInfo>(world);
  DefinePopup<PopupLeaveConversion>(world);
  DefinePopup<PopupLobbyTransfer>(world);
  DefinePopup<PopupNotEnoughSpace>(world);
  DefinePopup<PopupOk>(world);
  DefinePopup<PopupOkAnnoying>(world);
  DefinePopup<PopupOkCancel>(world);
  DefinePopup<PopupPermissions>(world);
  DefinePopup<PopupRaidWarning>(world);
  DefinePopup<PopupStoreError>(world);
  DefinePopup<PopupTutorial>(world);
  DefinePopup<PopupTwoActionWithBack>(world);
  DefinePopup<PopupWebLink>(world);
  DefinePopup<PopupYesNo>(world);
  DefinePopup<PopupYesNo>(world, PopupYesNo::POPUP_PERMISSION_ID);
  DefineManager<ToasterTopNotificationQueue>(world);
});

}  // namespace Zal
