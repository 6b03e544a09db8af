#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/social/profile_messages.h"
#include "core/setup/definitions.h"
#include "events/friend_events.h"
#include "social/profiles/last_login_provider.h"

namespace Zal {

namespace {

void TellLogins(const Ptr<GetLastLogin_Response>& answer) {
  if (HasSucceeded(answer)) EventDelegate::FireLastLogin(answer);
}

}  // namespace

const Setup PROFILES([](Engine::World& world) {
  DefineManager<LastLoginProvider>(world);
  DefineCommand<GetProfileInfo_Request>(world, {.NeedsPresentData = true});
  RaiseWithAnswers<GetProfileInfo_Request>(world, &EventDelegate::OnProfileInfoRetrieved);
  DefineCommand<GetLastLogin_Request>(world);
  RaiseWithAnswers<GetLastLogin_Request>(world, &TellLogins);
});

}  // namespace Zal
