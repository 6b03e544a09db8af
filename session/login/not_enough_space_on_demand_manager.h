// Content that is needed in the middle of the game doesn't fit on the device: tells the player, and begins
// anew.
#pragma once
#include "engine/core/listeners.h"
#include "engine/scene/component.h"

namespace Zal {

class NotEnoughSpaceOnDemandManager : public Engine::Component {
 protected:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }

 private:
  Engine::Listeners _listeners;
};

}  // namespace Zal
