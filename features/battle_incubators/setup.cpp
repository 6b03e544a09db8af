#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/battle_incubators/battle_incubator_timer.h"
#include "features/battle_incubators/incubator_discount_news.h"
#include "ui/main_menu/over_tabs.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

const Setup BATTLE_INCUBATORS([](Engine::World& world) {
  DefineManager<IncubatorDiscountNews>(world);
  DefineOverTab<BattleIncubatorTimer>(world, MainMenuIndexes::BATTLE_INDEX);
});

}  // namespace Zal
