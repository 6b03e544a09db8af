// By which names the device may be known.
#pragma once
#include <string>

namespace Engine {
struct Device;
}

namespace Kestova {

enum class DeviceIdType { Unknown, AppleIdfv, AndroidId };
enum class AdvertisingIdType { Unknown, AppleIdfa, GoogleAdvertisingId, AmazonAdvertisingId };

// What is unknown has no id.
struct PlatformIdentifiers {
  struct {
    DeviceIdType Type = DeviceIdType::Unknown;
    std::string Id;
  } DeviceId;
  // Unknown as well when the player has told the device that he doesn't want to be followed. What he has told the game
  // changes nothing here.
  struct {
    AdvertisingIdType Type = AdvertisingIdType::Unknown;
    std::string Id;
  } AdvertisingId;

  static PlatformIdentifiers Of(const Engine::Device& device);
};

}  // namespace Kestova
