#include "core/setup/setup.h"

#include "battle/match/match_loader.h"
#include "core/setup/definitions.h"
#include "ui/battle/battle_music.h"
#include "ui/battle/battle_ui_controller.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup BATTLE_UI([](Engine::World& world) {
  DefinePopup<BannerCatchingUp>(world);
  DefinePopup<BannerReconnect>(world);
  DefineScene<BattleUiController, BattleMusic, BattleAmbience>(world, MatchLoader::UI_SCENE);
});

}  // namespace Zal
