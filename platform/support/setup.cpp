#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "platform/support/ask_guardian.h"
#include "platform/support/delete_account_controller.h"
#include "platform/support/popup_support_desk.h"
#include "platform/support/support_desk.h"
#include "session/login/support_ways.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup SUPPORT([](Engine::World& world) {
  DefineCommand<GetSupportConversation_Request>(world);
  DefineCommand<WriteToSupport_Request>(world, {.Refused = Refusal::Explained});
  DefineManager<SupportDesk>(world);
  DefineManager<DeleteAccountController>(world);
  DefinePopup<PopupSupportDesk>(world);
  world.Get<SupportWays>() = {
      .AreOpen = &SupportDesk::IsEnabledByServer,
      .ShowQuestions = [] { GoOnWithGuardian(&SupportDesk::ShowFaq); },
      .ShowConversation = [] { GoOnWithGuardian([] { SupportDesk::Instance().ShowConversation(); }); }};
});

}  // namespace Zal
