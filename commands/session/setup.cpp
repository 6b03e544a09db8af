#include "core/setup/setup.h"

#include "commands/session/direct_tracking.h"
#include "commands/session/global_interface_manager.h"
#include "commands/session/last_used_language.h"
#include "commands/session/new_session.h"
#include "commands/session/ping.h"
#include "commands/session/predownload_state.h"
#include "commands/session/server_version.h"
#include "commands/session/total_spent.h"
#include "commands/session/version_check.h"
#include "events/start_up_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

void TakeOver(const NewSession_Response& answer) {
  PlayerSave::Instance().SessionCount = answer.SessionCount;
  EventDelegate::FireNewSessionResponse();
}

}  // namespace

const Setup SESSION_COMMANDS([](Engine::World& world) {
  DefineCommand<Ping_Request>(world);
  DefineCommand<GetServerVersion_Request>(world);
  DefineCommand<GetPredownloadState_Request>(world);
  DefineCommand<SetPredownloadState_Request>(world);
  DefineCommand<SetLastUsedLanguage_Request>(world);
  DefineCommand<SetTotalSpent_Request>(world);
  DefineCommand<NewSession_Request>(world, &TakeOver);
  DefinePush<DirectTracking_Response>(world, [](const DirectTracking_Response&) {});
  DefineCommands<GlobalInterfaceManager>(world);
  world.Get<InterfaceManagers>().Make.push_back([&world](const CommandServices& services) {
    return std::make_unique<VersionCheckInterfaceManager>(services, world.Get<CheckedCommands>());
  });
});

}  // namespace Zal
