#include "core/setup/setup.h"

#include "devtools/framework/debug_factory.h"
#include "devtools/menus/people/people_menus.h"

namespace Zal {

const Setup PEOPLE_MENUS([](Engine::World& world) {
  DefineDebugMenu(world, DebugMenuId::Social, &ShowSocialMenu);
  DefineDebugMenu(world, DebugMenuId::GuildMission, &ShowGuildMissionMenu);
  DefineDebugMenu(world, DebugMenuId::Gifting, &ShowGiftingMenu);
  DefineDebugMenu(world, DebugMenuId::CommunityEvents, &ShowCommunityEventsMenu);
  DefineDebugMenu(world, DebugMenuId::SpeedTies, &ShowSpeedTiesMenu, {GameState::Battle});
  DefineAllianceCheats(world);
  DefineRecruitCheats(world);
  DefineGuildMissionCheats(world);
  DefineGiftingCheats(world);
  DefineCommunityEventCheats(world);
});

}  // namespace Zal
