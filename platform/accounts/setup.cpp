#include "core/setup/setup.h"

#include "commands/account/account_commands.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "events/session_events.h"
#include "platform/accounts/hand_over.h"
#include "platform/accounts/outside_logins.h"
#include "platform/accounts/popup_account.h"
#include "platform/accounts/popup_multilog.h"
#include "ui/popups/hand_over.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup ACCOUNTS([](Engine::World& world) {
  DefineCommand<GetAccountInfo_Request>(world);
  RaiseWithAnswers<GetAccountInfo_Request>(world, [](const Ptr<GetAccountInfo_Response>& answer) {
    EventDelegate::FireAccountInfoReceived(answer->AccountDetails);
  });
  DefineManager<OutsideLogins>(world);
  world.Get<HandOver>().Offered = &OfferToLetOthersPlay;
  DefinePopup<PopupAccount>(world);
  DefinePopup<PopupAddCredentialError>(world);
  DefinePopup<PopupCredentialConflict>(world);
  DefinePopup<PopupMultilogCollision>(world);
  DefinePopup<PopupMultilogConfirmation>(world);
  DefinePopup<PopupMultilogSwitch>(world);
});

}  // namespace Zal
