#include "engine/device/device.h"

#include <cstdio>
#include <fstream>
#include <random>

#include "engine/files/preferences.h"

namespace Engine {

namespace {

constexpr std::string_view IDENTIFIER_KEY = "Engine.DeviceIdentifier";

std::string NewIdentifier() {
  std::random_device chance;
  char text[33];
  std::snprintf(text, sizeof text, "%08x%08x%08x%08x", chance(), chance(), chance(), chance());
  return text;
}

// As in "Debian GNU/Linux 12 (bookworm)".
std::string NameOfThisSystem() {
  static constexpr std::string_view FIELD = "PRETTY_NAME=\"";
  std::ifstream lines("/etc/os-release");
  for (std::string line; std::getline(lines, line);) {
    if (line.starts_with(FIELD)) return line.substr(FIELD.size(), line.size() - FIELD.size() - 1);
  }
  return "Linux";
}

}  // namespace

void Device::FollowThisMachine(Preferences& preferences) {
  Identity.UniqueId = preferences.GetText(IDENTIFIER_KEY);
  if (Identity.UniqueId.empty()) {
    Identity.UniqueId = NewIdentifier();
    preferences.SetText(IDENTIFIER_KEY, Identity.UniqueId);
    // A game that is killed never gets to save its preferences.
    preferences.Flush();
  }
  Identity.Model = "PC";
  Identity.Platform = Platform::Linux;
  Identity.OperatingSystem = NameOfThisSystem();
  Locale = Engine::Locale::OfThisUser();
  Memory.FollowThisMachine();
}

}  // namespace Engine
