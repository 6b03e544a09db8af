// Makes the creatures of a battle: a model in the scene, with a Unit that knows what the server said of it.
#pragma once
#include <functional>

#include "battle/match/unit.h"

namespace Zal {

class UnitFactory {
 public:
  // Above the ground, for each size.
  static constexpr float HEALTH_BAR_HEIGHTS[] = {1.3f, 1.8f, 2.4f};

  using Loaded = std::function<void(const Ref<Unit>& unit, const Ptr<UnitDescriptor>& descriptor)>;

  // Calls once the model is there, which may be at once. The unit is hidden until it is put on the board.
  void CreateUnit(const Ptr<UnitDescriptor>& descriptor, const Ptr<CreatureStaticData>& creature,
                  Loaded loaded);
};

}  // namespace Zal
