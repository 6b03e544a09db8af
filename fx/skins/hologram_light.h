// The rarest species are holograms in a light of their own. It comes from its bundle a moment later; all others keep the usual
// one.
#pragma once
#include "data/records/forward.h"
#include "engine/scene/component.h"

namespace Zal {

void LoadHologramLight(const Engine::Ref<Engine::Component>& caller, const CreatureStaticData& species,
                       Engine::SceneObject& hologram);

}  // namespace Zal
