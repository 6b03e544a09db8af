// Bits that fly apart for a moment, where a dart leaves the drone and where it lands.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class Spark : public Engine::Component {
 public:
  static void Add(Engine::World& world, Engine::Vector3 place, Engine::Colour colour);
  // It goes with its parent.
  static void AddTo(Engine::SceneObject& parent, Engine::Vector3 place, Engine::Colour colour, float size);

 private:
  static void Fill(Engine::SceneObject& object, Engine::Vector3 place, Engine::Colour colour, float size);
  void OnFrame() override;
  float _age = 0, _size = 1;
};

}  // namespace Zal
