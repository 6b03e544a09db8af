#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/raids/invites/enter_lobby_state.h"
#include "features/raids/invites/raid_invite_manager.h"

namespace Zal {

const Setup RAID_INVITATIONS([](Engine::World& world) {
  DefineManager<RaidInviteManager>(world);
  DefineMainMenuStep<EnterLobbyState>(world);
});

}  // namespace Zal
