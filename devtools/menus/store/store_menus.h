// The developers' menus for what is sold, and for what is given to those who buy, watch advertisements or come back.
#pragma once
#include "devtools/framework/debug_menu.h"

namespace Engine {
class World;
}

namespace Zal {

void ShowStoreMenu(DebugMenu& menu);
void ShowContextualOffersMenu(DebugMenu& menu);
void ShowPurchaseGiftMenu(DebugMenu& menu);
void ShowDailyAdsMenu(DebugMenu& menu);
void ShowAdvertiserMenu(DebugMenu& menu);
void ShowWelcomeBackMenu(DebugMenu& menu);

void DefineStoreCheats(Engine::World& world);
void DefineContextualOfferCheats(Engine::World& world);
void DefineDailyAdsCheats(Engine::World& world);
void DefineWelcomeBackCheats(Engine::World& world);

}  // namespace Zal
