// Bits that fly apart for a moment where a dart lands.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class Spark : public Engine::Component {
 public:
  static void Add(Engine::World& world, Engine::Vector3 place, Engine::Colour colour);

 private:
  void OnFrame() override;
  float _age = 0;
};

}  // namespace Zal
