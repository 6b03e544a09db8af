// The ground of a sanctuary: a meadow among woods, by day or by night, and what each enclosure has of its own.
#pragma once
#include "engine/scene/scene_object.h"

namespace Zal {

enum class SanctuaryLight { Day, Night };
// By the time where the player is.
SanctuaryLight LightOfNow();

// With the colours of the air, which the whole scene shares.
void AddSanctuaryLand(Engine::SceneObject& scene);
// A fence around a meadow, with a pond, rocks or an old tree in its middle.
void AddEnclosureLand(Engine::SceneObject& enclosure, int32_t enclosureIndex);

}  // namespace Zal
