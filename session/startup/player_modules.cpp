#include "session/startup/player_modules.h"

#include "commands/lab/get_player_status.h"
#include "events/command_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/startup/start_module.h"

namespace Zal {

void ResourcesBootstrapModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE7");
  DoneOn(EventDelegate::ResourcesRetrieved);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_RESOURCES);
}

auto SavesBootstrapModule::GetDependencies() const -> Modules { return {typeid(StartBootstrapModule)}; }

void SavesBootstrapModule::OnEnter() {
  PlayerSave::Instance().Reset();
  _listeners.Add(EventDelegate::PlayerStatusRetrieved, [this](const Ptr<GetPlayerStatus_Response>& response) {
    Attempt([&] {
      if (!response || !response->Ok) throw Engine::InvalidOperation("OnPlayerStatusRetrieved");
      Done();
    });
  });
  EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_PLAYER_STATUS);
}

}  // namespace Zal
