// Whatever the player taps answers with a sound: buttons that can be used, switches that he turns on,
// and text fields that he chooses. Screens needn't
// do anything for it. Those with sounds of their own add them.
#pragma once
#include "engine/interface/pointer_event.h"
#include "engine/scene/component.h"

namespace Zal {

class InterfaceSounds : public Engine::Component {
 private:
  void OnCreated() override;
  static void OnReleased(const Engine::PointerEvent& event);
};

}  // namespace Zal
