// Asks players who move too fast whether somebody else drives. Part of the map.
#pragma once
#include "engine/device/location.h"
#include "engine/scene/component.h"

namespace Zal {

class SpeedWarning : public Engine::Component {
 public:
  float SpeedLimit = 15;                             // km/h
  float RequiredTimeOverSpeedLimitBeforePopup = 10;  // seconds
  float PassengerDisembarkSpeed = 15;                // km/h
  float PassengerDisembarkDelay = 60;                // seconds

  void ShowWarning();
  // He isn't asked for some minutes, or until he has been slow for a while.
  void IAmPassenger();
  bool IsPassenger() const;

 private:
  void OnEnabled() override;
  // What he rode while the game slept says nothing of how fast he is now.
  void OnPauseChanged(bool /*isPaused*/) override { _lastLocation = {}; }
  void OnFrame() override;
  void Check(double speed, double seconds);

  Engine::LocationFix _lastLocation;
  double _consecutiveSeconds = 0;
  // Until when he is one, in real time. The world keeps it: the map comes and goes.
  struct Passenger {
    double Until = 0;
  };
  double& PassengerUntil() const;
};

}  // namespace Zal
