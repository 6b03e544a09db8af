#include "core/setup/setup.h"

#include "commands/account/account_commands.h"
#include "commands/framework/ask.h"
#include "commands/framework/define_command.h"
#include "commands/mail/mail_commands.h"
#include "core/setup/definitions.h"
#include "events/reward_events.h"
#include "features/mailbox/mail_news_navigation.h"
#include "features/mailbox/mail_request_manager.h"
#include "features/mailbox/mailbox_controller.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

// Without an answer, the mailbox keeps what it has.
void TakeOver(const Ptr<GetMail_Response>& answer) {
  const bool isAnswered = answer && answer->Ok;
  if (MailboxController::IsValid()) {
    MailboxController& mailbox = MailboxController::Instance();
    isAnswered ? mailbox.RefreshMailBox(answer->Messages) : mailbox.RefreshMailBoxForLocalMails();
  }
  EventDelegate::FireMailReceived(isAnswered ? answer->Messages : decltype(answer->Messages)());
}
void TakeOver(const Ptr<ProcessMail_Response>& answer) { EventDelegate::FireMailProcessed(answer); }

void TakeOver(const FacebookConnect_Response&) { Ask(GetMail_Request()).Forget(); }

}  // namespace

const Setup MAILBOX([](Engine::World& world) {
  DefineCommand<GetMail_Request>(world, &TakeOver);
  DefineCommand<ProcessMail_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefineCommand<FacebookConnect_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  DefineManager<MailRequestManager>(world);
  DefineManager<MailboxController>(world);
  DefineManager<MailNewsDisplay>(world);
  DefinePopup<MailNewsNavigation>(world);
  DefineMapButton(world, MapButtonPlace::Mail,
                  {.TextKey = "IDS_MAIL_TAB",
                   .Badges = {CallToActionId::MessageCenter, CallToActionId::NewsCenter},
                   .Open = [] { EventDelegate::FireClickMailNewsButtonHandler(PlayerInfoTab::None); }});
});

}  // namespace Zal
