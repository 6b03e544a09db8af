// Birds that peck before the creature, where the drone sees them, and hop on as it comes: until it gets faster for the first
// time. Then they fly up and away.
#pragma once
#include <vector>

#include "engine/rendering/mesh.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace Zal {

class StartledBirds : public Engine::Component {
 private:
  void OnCreated() override;
  void OnFrame() override;
  struct Bird {
    Engine::Ref<Engine::SceneObject> Object;
    Engine::Vector3 Place;  // on the ground, where it sits or flies to
  };

  void FlyAway();
  void Sit(Bird& bird, int number, float seconds);
  void Flee(Bird& bird, int number, float seconds) const;
  // How its wings beat; 0 for one that sits.
  void Show(Bird& bird, float beat) const;

  std::vector<Bird> _birds;
  Engine::Ptr<Engine::Mesh> _sitting, _flying;
  Engine::Ref<Engine::SceneObject> _creature, _song;
  float _flight = -1;  // seconds since they left; below 0: they sit
};

}  // namespace Zal
