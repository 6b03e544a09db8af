// Whether creatures can be shown in the player's own surroundings, and the session in which they are.
// world.Get<ArSetup>() gives the world's one. Main thread only.
#pragma once
#include "engine/scene/world.h"
#include "platform/ar/ar_service.h"

namespace Zal {

enum class AvailabilityStatus {
  Uninitialized,
  NotSupported,
  NotInstalled,
  NeedPermission,
  PermissionDenied,
  Ready
};
// Denied: the player doesn't want to be asked again.
enum class PermissionState { NotGranted, Granted, Denied };

class ArSetup {
 public:
  static constexpr const char* CAMERA = "android.permission.CAMERA";
  static constexpr const char* PICTURES = "android.permission.WRITE_EXTERNAL_STORAGE";

  explicit ArSetup(Engine::World& world) : _world(world) {}
  static ArSetup& Instance() { return Engine::World::Current().Get<ArSetup>(); }

  // --- Before a session
  Engine::Task<bool> IsDeviceSupported();
  // Installs what is missing, and asks for the camera.
  Engine::Task<AvailabilityStatus> Prepare();

  PermissionState GetPermissionState(const char* permission) const;
  // Asks unless that is settled; ends with the player's answer.
  Engine::Task<PermissionState> RequestPermission(const char* permission) const;
  // Explains what the player has refused for good, and leads to a page of the device's settings, if he wants that. Texts by
  // their keys.
  static void OfferSettings(const std::string& page, const char* title, const char* body);

  // --- A session
  void Begin(Engine::Camera& camera);
  void End();
  // The surroundings can be seen.
  bool IsConnected() const;
  // None without a camera.
  ArService* Service() const { return _world.Get<ArDevice>().Service.get(); }

 private:
  Engine::World& _world;
  bool _isRunning = false;
};

}  // namespace Zal
