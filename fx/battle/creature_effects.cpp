#include "fx/battle/creature_effects.h"

#include "fx/battle/devour_link.h"
#include "fx/battle/foot_dust.h"
#include "fx/battle/moment_effects.h"
#include "fx/battle/vfx_effect_component.h"
#include "fx/battle/vfx_material_component.h"

namespace Zal {

void AddEffectsTo(Unit& unit) {
  SceneObject& creature = unit.Owner();
  if (creature.Get<VfxEffectComponent>()) return;
  creature.Add<VfxFromAnimComponent>();
  creature.Add<VfxHitReactComponent>();
  creature.Add<VfxCustomComponent>();
  creature.Add<VfxEffectComponent>();
  creature.Add<VfxMetabolizeComponent>();
  creature.Add<VfxMaterialComponent>();
  creature.Add<FootDust>();
}

}  // namespace Zal
