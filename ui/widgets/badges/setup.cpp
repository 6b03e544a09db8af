#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "ui/widgets/badges/creature_badges.h"

namespace Zal {

const Setup BADGES([](Engine::World& world) { DefineManager<CreatureBadges>(world); });

}  // namespace Zal
