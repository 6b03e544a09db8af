#include "core/setup/setup.h"

#include "creatures/revive/popup_creature_revive_animations.h"
#include "creatures/revive/popup_revive_creature.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup REVIVAL([](Engine::World& world) {
  DefinePopup<PopupReviveCreature>(world);
  DefinePopup<PopupCreatureReviveAnimations>(world);
});

}  // namespace Zal
