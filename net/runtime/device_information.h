// What device and platform this is, as the backends are told at login and in the names of builds and assets.
#pragma once
#include <string>

#include "engine/device/device.h"
#include "net/runtime/language.h"

namespace OrvexNet {

class DeviceInformation {
 public:
  // Of the world's device.
  DeviceInformation();
  explicit DeviceInformation(const Engine::Device& device) : _device(device) {}

  const std::string& DeviceModel() const { return _device.Identity.Model; }
  const std::string& DeviceUid() const { return _device.Identity.UniqueId; }
  // "WIFI", "MOBILE" or "NONE", as it is now.
  std::string NetworkProvider() const;
  // The first 20 characters of its description.
  std::string OperatingSystem() const;
  std::string EngineVersion() const;
  // Empty when the player doesn't want to be followed.
  const std::string& AdvertisingId() const { return _device.Identity.AdvertisingId; }

 private:
  const Engine::Device& _device;
};

// The numbers are part of the contract.
enum class OperatingSystem : int32_t { iOS, Android, Windows, macOS, Linux };
// The shop through which an Android build is sold.
enum class AndroidEnvironment : int32_t { None, Google, Amazon };

class PlatformInformation {
 public:
  // Of the world's device.
  PlatformInformation();
  explicit PlatformInformation(OrvexNet::OperatingSystem operatingSystem,
                               OrvexNet::AndroidEnvironment environment = AndroidEnvironment::Google,
                               OrvexNet::Language language = Language::English)
      : OperatingSystem(operatingSystem), AndroidEnvironment(environment), Language(language) {}

  std::string ToAssetKey() const;
  std::string ToConfigSuffix() const;
  std::string ToBuildCode() const;

  const OrvexNet::OperatingSystem OperatingSystem;
  const OrvexNet::AndroidEnvironment AndroidEnvironment;
  // That of the device.
  const OrvexNet::Language Language;
};

}  // namespace OrvexNet
