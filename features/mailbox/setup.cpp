#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "events/reward_events.h"
#include "features/mailbox/mail_news_navigation.h"
#include "features/mailbox/mail_request_manager.h"
#include "features/mailbox/mailbox_controller.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup MAILBOX([](Engine::World& world) {
  DefineManager<MailRequestManager>(world);
  DefineManager<MailboxController>(world);
  DefineManager<MailNewsDisplay>(world);
  DefinePopup<MailNewsNavigation>(world);
  DefineMapButton(world, MapButtonPlace::Mail,
                  {.TextKey = "IDS_MAIL_TAB",
                   .Badges = {CallToActionId::MessageCenter, CallToActionId::NewsCenter2},
                   .Open = [] { EventDelegate::FireClickMailNewsButtonHandler(PlayerInfoTab::None); }});
});

}  // namespace Zal
