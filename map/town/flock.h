// Birds that circle over the town, near the map's origin.
#pragma once
#include <vector>

#include "engine/rendering/mesh.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace Zal {

// With its wings up; turned over, they are down. It looks along Z, and is some metres wide, to be seen from afar.
Engine::Ptr<Engine::Mesh> MakeBird();

class Flock : public Engine::Component {
 private:
  void OnCreated() override;
  void OnFrame() override;

  std::vector<Engine::Ref<Engine::SceneObject>> _birds;
};

}  // namespace Zal
