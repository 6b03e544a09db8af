#include "engine/device/location.h"

namespace Engine {

void LocationService::SetPosition(const LocationFix& fix) {
  _position = fix;
  if (_status == LocationStatus::Initializing) _status = LocationStatus::Running;
  if (_status == LocationStatus::Running) _lastFix = fix;
}

void LocationService::Start(float accuracyInMetres, float updateDistanceInMetres) {
  _accuracy = accuracyInMetres;
  _updateDistance = updateDistanceInMetres;
  if (!Exists || !IsEnabledByUser) return Fail();
  if (_status == LocationStatus::Running) return;
  _status = LocationStatus::Initializing;
  if (_position.Timestamp != 0) SetPosition(_position);
}

}  // namespace Engine
