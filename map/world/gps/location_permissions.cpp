#include "map/world/gps/location_permissions.h"

#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/map_events.h"

namespace Zal {

namespace {

using State = LocationPermissionState;

Engine::Permissions& DevicePermissions() {
  return Engine::World::Current().Get<Engine::Device>().Permissions;
}

void OnAnswered(bool fromFTUE) {
  const State fine = LocationPermissions::GetPermissionState(LocationPermissions::Type::Location);
  const State coarse = LocationPermissions::GetPermissionState(LocationPermissions::Type::LocationCoarse);
  if (fine != State::NotGranted || coarse != State::NotGranted || fromFTUE)
    EventDelegate::OnLocationPermissionReceived(LocationPermissions::GetLocationPermissionState());
}

}  // namespace

State LocationPermissions::GetPermissionState(Type type) {
  switch (DevicePermissions().Status(type == Type::Location ? FINE : COARSE)) {
    case Engine::PermissionStatus::Allowed:
      return State::Granted;
    case Engine::PermissionStatus::NotRequested:
    case Engine::PermissionStatus::Pending:
      return State::NotGranted;
    default:
      return State::Denied;
  }
}

State LocationPermissions::GetLocationPermissionState() {
  const State fine = GetPermissionState(Type::Location);
  return GetPermissionState(Type::LocationCoarse) == State::Granted ? State::Granted : fine;
}

bool LocationPermissions::IsRequestingPermissionInProgress() {
  return DevicePermissions().Status(FINE) == Engine::PermissionStatus::Pending;
}

void LocationPermissions::RequestLocationPermissions(bool fromFTUE) {
  if (IsRequestingPermissionInProgress()) {
    return LogWrapper::LogError(
        LogGroup::AR, "[Permissions]: Cannot request Location permissions. Request already in progress.");
  }
  const State fine = GetPermissionState(Type::Location);
  if (fine == State::Granted) return;
  const bool wasRefused = fine == State::Denied;
  const bool mustExplain =
      DevicePermissions().ShouldExplain(FINE) || DevicePermissions().ShouldExplain(COARSE);
  if (wasRefused && !fromFTUE && mustExplain) return;
  if (RunningGame::Current().IsChild()) return;
  LogWrapper::Log(LogGroup::AR, "[Permissions]: Starting to request Location permission...");
  DevicePermissions().Request({FINE, COARSE}, [fromFTUE] { OnAnswered(fromFTUE); });
}

void LocationPermissions::OpenSettingLocation() {
  Engine::World::Current().Get<Engine::Device>().Requests.OpenSettings("location");
}

}  // namespace Zal
