// The developers' menus for what players do with one another.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Engine {
class World;
}

namespace Zal {

void ShowSocialMenu(DebugMenu& menu);
void ShowGuildMissionMenu(DebugMenu& menu);
void ShowGiftingMenu(DebugMenu& menu);
void ShowCommunityEventsMenu(DebugMenu& menu);
void ShowSpeedTiesMenu(DebugMenu& menu);

void DefineAllianceCheats(Engine::World& world);
void DefineRecruitCheats(Engine::World& world);
void DefineGuildMissionCheats(Engine::World& world);
void DefineGiftingCheats(Engine::World& world);
void DefineCommunityEventCheats(Engine::World& world);

}  // namespace Zal
