// The light in which a creature appears: a ring that spreads once, and a column that sinks.
#pragma once
#include "engine/math/vector.h"
#include "engine/scene/component.h"

namespace Zal {

class SpawnLight : public Engine::Component {
 public:
  static const Engine::Colour USUAL, SCENT;
  void Shine(const Engine::Colour& colour);

 private:
  void OnFrame() override;

  float _time = 0;
};

}  // namespace Zal
