// Content that is needed in the middle of the game doesn't fit on the device: tells the player, and begins
// anew.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class NotEnoughSpaceOnDemandManager : public Engine::Component {
 protected:
  void OnEnabled() override;
};

}  // namespace Zal
