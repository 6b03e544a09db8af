// The camera's button on a creature's sheet. It prepares the camera, and tells the player what is missing where that can't be
// done. A mark invites those who have never tried it.
#pragma once
#include "engine/device/device.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "platform/ar/ar_setup.h"
#include "ui/shell/input_block.h"

namespace Zal {

// Its service says that it can, but it can't before this level of the system.
struct ForcedUnsupportedDevice {
  void Describe(Engine::Fields& fields) {
    fields("DeviceModel", DeviceModel);
    fields("MinimumSupportedOsVersion", MinimumSupportedOsVersion);
  }
  std::string DeviceModel;  // or a part of it, in any case
  int32_t MinimumSupportedOsVersion = 0;
};

class VaVezerodeLaunch : public Engine::Component {
 public:
  static constexpr float SIZE = 112;
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Where the device can't show creatures in the player's surroundings, the button looks so, and tells why.
  void SetButtonEnable(bool isEnabled);
  static bool IsForcedUnsupported(const std::vector<ForcedUnsupportedDevice>& devices,
                                  const Engine::DeviceIdentity& device);

  // The creature may be shown now.
  Engine::Event<> OnLaunchVaVezerode;

 private:
  void OnEnabled() override;
  Engine::Routine CheckSupport();
  void LaunchVaVezerode();
  void Greet(const char* sound);
  Engine::Routine CheckAvailabilityBeforeLaunch();
  static void Explain(AvailabilityStatus status);

  Engine::Ref<Engine::Button> _photoButton;
  Engine::Ref<Engine::Image> _newDot;
  Engine::Ref<Engine::CanvasGroup> _look;
  std::vector<ForcedUnsupportedDevice> _forceUnsupportedDevice;
  bool _isSupported = true;
  bool _isShown = false;
  Engine::RoutineHandle _greeting;
};

}  // namespace Zal
