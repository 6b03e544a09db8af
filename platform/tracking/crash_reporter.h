// Keeps the device's crash reports up to date: what the game logs, who plays, and where in the game he is. There once, and in
// every scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class CrashReporter : public ComponentSingleton<CrashReporter> {
 public:
  // As reports class devices, by their memory in megabytes.
  static const char* MemoryClass(int64_t megabytes);

 private:
  void OnCreated() override;
  void FollowLog();
  void FollowPlayer();
};

}  // namespace Zal
