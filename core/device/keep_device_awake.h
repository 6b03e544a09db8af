// The device's screen stays on while any of these is active, as where the player watches without touching it.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class KeepDeviceAwake : public Engine::Component {
 private:
  void OnEnabled() override { Count(1); }
  void OnDisabled() override { Count(-1); }
  void Count(int32_t change) const;
};

}  // namespace Zal
