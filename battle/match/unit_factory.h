// Makes the creatures of a battle: a model in the scene, with a Unit that knows what the server said of it.
#pragma once
#include <functional>

#include "battle/match/unit.h"

namespace Zal {

class UnitFactory {
 public:
  // Above the ground, in metres: the tips of its ears and horns. Wings beat above them.
  static float HealthBarHeightOf(const SceneObject& creature);

  using Loaded = std::function<void(const Ref<Unit>& unit, const Ptr<UnitDescriptor>& descriptor)>;

  // Calls once the model is there, which may be at once. The unit is hidden until it is put on the board.
  void CreateUnit(const Ptr<UnitDescriptor>& descriptor, const Ptr<CreatureStaticData>& creature,
                  Loaded loaded);
};

}  // namespace Zal
