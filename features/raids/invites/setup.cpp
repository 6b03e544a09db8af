#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/raids/lobby_messages.h"
#include "core/setup/definitions.h"
#include "features/raids/invites/enter_lobby_state.h"
#include "features/raids/invites/raid_invite_manager.h"

namespace Zal {

const Setup RAID_INVITATIONS([](Engine::World& world) {
  DefineCommand<LobbyInvite_Request>(world, {.Refused = Refusal::Explained});
  DefineCommand<LobbyRemoveInvite_Request>(world);
  DefineCommand<MutePlayer_Request>(world);
  DefineCommand<UnmutePlayer_Request>(world);
  DefineCommand<ToggleRaidOfflineInviteNotification_Request>(world, {.Refused = Refusal::Shown});
  DefineManager<RaidInviteManager>(world);
  DefineMainMenuStep<EnterLobbyState>(world);
});

}  // namespace Zal
