#include "net/runtime/device_information.h"

#include "base/values/text.h"
#include "engine/core/error.h"
#include "engine/scene/world.h"
#include "net/runtime/version.h"

namespace OrvexNet {

namespace {

Engine::Device& TheDevice() { return Engine::World::Current().Get<Engine::Device>(); }

OperatingSystem OperatingSystemOf(Engine::Platform platform) {
  switch (platform) {
    case Engine::Platform::Android:
      return OperatingSystem::Android;
    case Engine::Platform::IPhone:
      return OperatingSystem::iOS;
    case Engine::Platform::Windows:
      return OperatingSystem::Windows;
    case Engine::Platform::MacOs:
      return OperatingSystem::macOS;
    case Engine::Platform::Linux:
      return OperatingSystem::Linux;
  }
  throw Engine::RangeError("The platform is unknown.");
}

struct PlatformNames {
  const char *AssetKey, *ConfigSuffix, *BuildCode;
};
// In the order of the enumeration.
constexpr PlatformNames NAMES[] = {{"IOS", "Ios", "p"},
                                   {"ANDROIDBASELINE", "Android", "g"},
                                   {"PCWIN32", "Windows", "w"},
                                   {"MACOS", "MacOs", "o"},
                                   {"LINUX", "Linux", "l"}};

const PlatformNames& NamesOf(OperatingSystem system) { return NAMES[static_cast<size_t>(system)]; }

}  // namespace

DeviceInformation::DeviceInformation() : DeviceInformation(TheDevice()) {}

std::string DeviceInformation::NetworkProvider() const {
  switch (_device.Reachability) {
    case Engine::Reachability::ReachableViaLocalAreaNetwork:
      return "WIFI";
    case Engine::Reachability::ReachableViaCarrierDataNetwork:
      return "MOBILE";
    default:
      return "NONE";
  }
}

std::string DeviceInformation::OperatingSystem() const {
  return Orvex::Utf16Prefix(_device.Identity.OperatingSystem, 20);
}

std::string DeviceInformation::EngineVersion() const { return ENGINE_VERSION; }

PlatformInformation::PlatformInformation()
    : PlatformInformation(OperatingSystemOf(TheDevice().Identity.Platform), AndroidEnvironment::Google,
                          ToLanguage(TheDevice().Locale.Language())) {}

std::string PlatformInformation::ToAssetKey() const { return NamesOf(OperatingSystem).AssetKey; }
std::string PlatformInformation::ToConfigSuffix() const { return NamesOf(OperatingSystem).ConfigSuffix; }
std::string PlatformInformation::ToBuildCode() const {
  const bool isAmazon =
      OperatingSystem == OperatingSystem::Android && AndroidEnvironment == AndroidEnvironment::Amazon;
  return isAmazon ? "m" : NamesOf(OperatingSystem).BuildCode;
}

}  // namespace OrvexNet
