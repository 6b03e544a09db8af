#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/mailbox/mail_news_navigation.h"
#include "features/mailbox/mail_request_manager.h"
#include "features/mailbox/mailbox_controller.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup MAILBOX([](Engine::World& world) {
  DefineManager<MailRequestManager>(world);
  DefineManager<MailboxController>(world);
  DefineManager<MailNewsDisplay>(world);
  DefinePopup<MailNewsNavigation>(world);
});

}  // namespace Zal
