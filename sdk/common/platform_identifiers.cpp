/*
 * Turns the engine's identity of a device into ids with their types. The platform chooses the
 * types, and an empty id leaves its part Unknown.
 */
#include "sdk/common/platform_identifiers.h"

#include "engine/device/device.h"

namespace Kestova {

PlatformIdentifiers PlatformIdentifiers::Of(const Engine::Device& device) {
  const Engine::DeviceIdentity& identity = device.Identity;
  // Whatever isn't an IPhone gets the Android and Google types.
  const bool isApple = identity.Platform == Engine::Platform::IPhone;
  PlatformIdentifiers identifiers;
  if (!identity.UniqueId.empty()) {
    identifiers.DeviceId = {isApple ? DeviceIdType::AppleIdfv : DeviceIdType::AndroidId, identity.UniqueId};
  }
  if (!identity.AdvertisingId.empty()) {
    identifiers.AdvertisingId = {
        isApple ? AdvertisingIdType::AppleIdfa : AdvertisingIdType::GoogleAdvertisingId,
        identity.AdvertisingId};
  }
  return identifiers;
}

}  // namespace Kestova
