// What the game asks of the phone beyond its screen: the level of its system, its memory, its storage, and
// whether it is a phone at all. Main thread only.
#pragma once
#include <cstdint>
#include <string>

namespace Zal {

class AndroidHelper {
 public:
  static int32_t GetAndroidSdkVersion();

  // A guess, from what the maker wrote into the system and from what emulators leave in the storage.
  static bool IsAndroidEmulator();
  static bool IsBlueStacksEmulator();

  // A folder on the disk on which the game writes.
  static std::string GetAndroidExternalStoragePath();

  // --- Memory, in whole MiB
  static int64_t AvailableMemory();
  static int64_t TotalMemory();
  // Below this the system begins to end applications.
  static int64_t ThresholdMemory();
  static bool IsLowMemory();
};

struct DiskUtil {
  // Bytes free on the disk on which the game writes.
  static int64_t GetAvailableDiskSpace();
  // Nothing can be saved any more, be it by the game or by a server on the same machine.
  static bool IsFull();
};

struct UrlUtil {
  // Opens an address in the browser, or in the application that is registered for it.
  static void OpenUrl(const std::string& url);
};

}  // namespace Zal
