// Lets a creature be heard, once its sound is loaded. Some are silent.
//
//   Speak(*this, *species, &CreatureSounds::RadarIdle);   // not when the caller is gone by then
#pragma once
#include "data/records/creatures/creature_sounds.h"
#include "engine/scene/component.h"

namespace Zal {

void Speak(Engine::Component& caller, const CreatureStaticData& species, SoundLink CreatureSounds::* sound);

}  // namespace Zal
