// Whether this client is one for developers: with their menus, and with commands that change the player at will. Players'
// clients have none of it, and nothing turns it on there.
#pragma once

namespace Zal {

class DebugOptions {
 public:
  static bool IsCheatEnabled() { return _isCheatEnabled; }

 private:
  friend class DeveloperMode;
  static inline bool _isCheatEnabled = false;
};

// Turns it on as long as it lives: in the developers' client, which has one for good, and in tests.
class DeveloperMode {
 public:
  DeveloperMode() { DebugOptions::_isCheatEnabled = true; }
  ~DeveloperMode() { DebugOptions::_isCheatEnabled = false; }
  DeveloperMode(const DeveloperMode&) = delete;
  DeveloperMode& operator=(const DeveloperMode&) = delete;
};

}  // namespace Zal
