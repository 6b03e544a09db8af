// For what has to be seen whatever the game shows: the screen is dark behind it.
#pragma once
#include "engine/scene/scene_object.h"

namespace Zal {

// Puts all parts of a page on a panel, which it answers. In ArrangeTemplate; higher orders lie above others.
Engine::Ref<Engine::SceneObject> PutOnPanelAboveGame(Engine::SceneObject& page, int32_t order);

}  // namespace Zal
