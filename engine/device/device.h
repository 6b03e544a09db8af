// The device that the game runs on, as plain state that the game reads and that the application or a test
// sets. A new one is the same ordinary phone on every machine; FollowThisMachine puts in what the present one
// can tell. Main thread only.
#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/device/keyboard.h"
#include "engine/device/locale.h"
#include "engine/device/location.h"
#include "engine/device/memory.h"
#include "engine/device/notifications.h"
#include "engine/device/permissions.h"
#include "engine/device/screen.h"
#include "engine/device/system_questions.h"
#include "engine/device/system_requests.h"
#include "engine/files/file.h"

namespace Engine {

class Preferences;

enum class Platform { Android, IPhone, Windows, MacOs, Linux };

struct DeviceIdentity {
  std::string Model = "Phone";
  // Stays the same for this installation.
  std::string UniqueId = "00000000000000000000000000000000";
  // Empty when the player doesn't want to be followed.
  std::string AdvertisingId = "";
  std::string GraphicsDevice = "Painter";
  // What its shaders can do: 30 the least, 35 little, 45 much, 46 and more everything.
  int32_t GraphicsShaderLevel = 46;
  Engine::Platform Platform = Engine::Platform::Android;
  std::string OperatingSystem = "Android 13";
  // The level of system services that the game may count on.
  int32_t SdkLevel = 33;
  // What the maker wrote into the system: "BRAND", "HARDWARE" and so on.
  std::map<std::string, std::string> BuildFields = {};
};

enum class Reachability { NotReachable, ReachableViaCarrierDataNetwork, ReachableViaLocalAreaNetwork };

struct Storage {
  // A folder on the disk on which the game writes.
  std::string Path = ".";
  // Stands in for the real disk when it is set.
  std::optional<DiskSpace> FixedSpace = {};
  DiskSpace Space() const { return FixedSpace ? *FixedSpace : DiskSpaceAt(Path); }
};

// Set when the game runs by itself, with nobody to press a button.
struct TestLab {
  // What a laboratory asks the game to play; -1 when none does.
  int32_t Scenario = -1;
  // Nobody is at the device, with a laboratory or without.
  bool IsPlayerAbsent = false;
  bool PlaysScenario() const { return Scenario >= 0; }
  // What the game reports to the laboratory, line by line.
  std::vector<std::string> Results = {};
  // How many steps were skipped, and how many tests failed.
  int32_t Failures = 0;
  bool IsComplete = false;
};

struct Device {
  DeviceIdentity Identity;
  Engine::Locale Locale;
  Engine::Screen Screen;
  LocationService Location;
  Engine::Compass Compass;
  bool IsGyroscopeOn = false;
  Engine::Memory Memory;
  Engine::Storage Storage;
  Engine::Reachability Reachability = Engine::Reachability::ReachableViaLocalAreaNetwork;
  OnScreenKeyboard Keyboard;
  std::string Clipboard;
  // The link that opened the game, until the game takes it.
  std::string OpenedByUrl;
  Engine::Permissions Permissions;
  Engine::Notifications Notifications;
  SystemRequests Requests;
  SystemQuestions Questions;
  Engine::TestLab TestLab;
  // Otherwise, the game answers its own questions.
  bool IsPlayerThere() const { return !TestLab.IsPlayerAbsent && !TestLab.PlaysScenario(); }

  // Takes over the system's name, the locale, the memory, and an identifier that is on the disk
  // when this returns, unless that is full.
  void FollowThisMachine(Preferences& preferences);
};

}  // namespace Engine
