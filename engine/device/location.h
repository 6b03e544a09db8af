// Where the device is and which way it points. The application or a test says where; the game starts the
// service and reads it.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace Engine {

enum class LocationStatus { Stopped, Initializing, Running, Failed };

// All zero when there is none.
struct LocationFix {
  float Latitude = 0;   // degrees
  float Longitude = 0;  // degrees
  float Altitude = 0;   // metres, as are the accuracies
  float HorizontalAccuracy = 0;
  float VerticalAccuracy = 0;
  double Timestamp = 0;  // seconds since 1970 began in universal time
};

class LocationService {
 public:
  // --- The device's facts
  bool Exists = true;
  bool IsEnabledByUser = true;
  // A program on the device makes the positions up.
  bool IsMocked = false;
  // The sources of positions that are switched on.
  std::vector<std::string> Providers = {"gps", "network"};
  // The device is here now. A service that runs, or waits for its first fix, takes it up.
  void SetPosition(const LocationFix& fix);
  // The service breaks down, until it is started again.
  void Fail() { _status = LocationStatus::Failed; }

  // --- What the game asks for
  // Runs at once when the position is known, else from the first one on. Fails when the user has switched it
  // off.
  void Start(float accuracyInMetres, float updateDistanceInMetres);
  void Stop() { _status = LocationStatus::Stopped; }
  LocationStatus Status() const { return _status; }
  // The last one that came while the service ran.
  const LocationFix& LastFix() const { return _lastFix; }
  float AskedAccuracy() const { return _accuracy; }
  float AskedUpdateDistance() const { return _updateDistance; }

 private:
  LocationStatus _status = LocationStatus::Stopped;
  LocationFix _position, _lastFix;
  float _accuracy = 0, _updateDistance = 0;
};

// The game switches it on. Here nothing turns it.
struct Compass {
  bool IsOn = false;
  float TrueHeading = 0;  // degrees clockwise from north
};

}  // namespace Engine
