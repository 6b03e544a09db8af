// Lets a creature stroll around a place: it walks a stretch, stops and looks about, and walks on.
#pragma once
#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace Engine {
class Animator;
}

namespace Zal {

class Wanderer : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_radius", Radius); }
  float Radius = 26;  // metres
  float Turn = 0;     // where on its way it begins, in degrees

 protected:
  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  Engine::Vector3 _middle;
  Engine::Ref<Engine::Animator> _animator;
  float _rest = 0;  // seconds until it walks on, or, below zero, since it did
};

}  // namespace Zal
