// Whether the game may ask the device where it is. Main thread only.
#pragma once
#include <string>

#include "map/forward.h"

namespace Zal {

enum class LocationPermissionState : int32_t { NotGranted, Granted, Denied, Restricted, NotEnabled };

struct LocationPermissions {
  enum class Type { Location, LocationCoarse };
  static constexpr const char* FINE = "android.permission.ACCESS_FINE_LOCATION";
  static constexpr const char* COARSE = "android.permission.ACCESS_COARSE_LOCATION";

  static LocationPermissionState GetPermissionState(Type type);
  // Granted when either is, else what holds for the exact one.
  static LocationPermissionState GetLocationPermissionState();
  // Asks for both, unless the player is a child, is being asked, or has refused. Only the tutorial asks him once more then.
  // EventDelegate::LocationPermissionReceived tells the answer.
  static void RequestLocationPermissions(bool fromFTUE);
  static void OpenSettingLocation();
  static bool IsRequestingPermissionInProgress();
};

}  // namespace Zal
