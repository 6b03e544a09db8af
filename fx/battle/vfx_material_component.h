// What can be seen of some effects on a creature's skin: it has a cloak while it hides, flushes red while it is
// easier to hurt, and glows green while it heals.
#pragma once
#include "battle/match/unit.h"
#include "battle/model/effect_kinds.h"
#include "fx/creatures/body_effects.h"

namespace Zal {

class VfxMaterialComponent : public Engine::Component {
 private:
  void OnEnabled() override;
  void OnFrame() override;

  void TakeSkins();
  void Look();
  void Show(std::optional<EffectKind> kind);
  void Paint(const Engine::Colour& colour);

  Ref<Unit> _unit;
  std::vector<Ref<Engine::Renderer>> _skins;
  std::vector<UnitVfxAnimationEvents> _cloaks;  // one for each skin
  std::optional<EffectKind> _shown;
};

}  // namespace Zal
