// Follows the device's position while the player is on the map: keeps the location service running, and tells
// where the player is now. Part of the map.
#pragma once
#include "engine/core/event.h"
#include "engine/device/location.h"
#include "engine/scene/component.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"
#include "map/forward.h"

namespace Zal {

class GpsComponent : public Engine::Component {
 public:
  // The present fix, and the one before it, which is all zero at first.
  using PositionChanged = Engine::Event<const Engine::LocationFix&, const Engine::LocationFix&>;
  static PositionChanged GpsPositionChangedEvent;
  // Shown while there is no position, but should be.
  static inline Engine::Ref<Engine::SceneObject> GpsAlertBanner;

  // The player may be asked where he is, or the device.
  static bool IsAllowed();
  // All zero unless the service runs.
  static Engine::LocationFix GetCurrentLocation();
  static bool IsRunning();
  // The map starts the service again.
  static void Stop();

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnPauseChanged(bool isPaused) override;

  void CheckGpsStatus();
  void KeepServiceRunning();
  void TellStatus();
  void TellPosition();
  void TellMocking();
  void FollowPermission();
  void ShowAlertBanner() const;
  // Tells a player who has refused what he misses, and how he can change his mind.
  static Engine::Routine TellOfRefusal();

  double _nextUpdate = 0;
  Engine::LocationStatus _lastStatus = Engine::LocationStatus::Stopped;
  bool _lastIsEnabledByUser = false, _wasMocked = false;
  Engine::LocationFix _lastLocation;
  LocationPermissionState _lastPermission{};
  std::optional<bool> _wasGranted;
};

// Asks for the satellites where the device could know better where it is.
class GpsBatterySaveManager : public Engine::Component {
 private:
  void OnFrame() override;

  double _nextUpdate = 0;
  std::vector<std::string> _locationProviders;
};

}  // namespace Zal
