#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "features/battle_incubators/incubator_discount_news.h"

namespace Zal {

const Setup BATTLE_INCUBATORS([](Engine::World& world) { DefineManager<IncubatorDiscountNews>(world); });

}  // namespace Zal
