// The camera's button on a creature's sheet. It prepares the camera, and tells the player what is missing where that can't be
// done. A mark invites those who have never tried it.
#pragma once
#include "engine/core/listeners.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "platform/ar/ar_setup.h"
#include "ui/shell/input_block.h"

namespace Zal {

class VaVezerodeLaunch : public Engine::Component {
 public:
  static constexpr float SIZE = 112;
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetButtonEnable(bool isEnabled);

  // The creature may be shown now.
  Engine::Event<> OnLaunchVaVezerode;

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void LaunchVaVezerode();
  void Greet(const char* sound);
  Engine::Routine CheckAvailabilityBeforeLaunch();
  static void Explain(AvailabilityStatus status);

  Engine::Ref<Engine::Button> _photoButton;
  Engine::Ref<Engine::Image> _newDot;
  bool _isInConversionFlow = false, _isShown = false;
  Engine::RoutineHandle _greeting;
  Engine::Listeners _listeners;
};

}  // namespace Zal
