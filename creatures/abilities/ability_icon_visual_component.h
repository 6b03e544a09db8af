// A composed ability icon: up to three pictures, of which the first is the main one, over a background.
// AbilityIconUtils composes it, and AbilityIconApplier draws it.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct AbilityIconVisualComponent : Engine::Object {
  static constexpr size_t MAX_ICONS = 3;

  std::vector<ImageLink> BehaviorIcons;
  ImageLink Background;         // may be empty
  ImageLink DestroyShieldIcon;  // lies over the others; may be empty
};

}  // namespace Zal
