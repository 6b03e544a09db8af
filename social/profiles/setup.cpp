#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/social/profile_messages.h"
#include "core/setup/definitions.h"
#include "social/profiles/last_login_provider.h"

namespace Zal {

const Setup PROFILES([](Engine::World& world) {
  DefineManager<LastLoginProvider>(world);
  DefineCommand<GetProfileInfo_Request>(world, {.NeedsPresentData = true});
  DefineCommand<GetLastLogin_Request>(world);
});

}  // namespace Zal
