#include "core/device/android_helper.h"

#include <algorithm>
#include <filesystem>
#include <iterator>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

// What one of these fields holds gives an emulator away.
constexpr const char* BUILD_FIELDS[] = {"FINGERPRINT", "MODEL",   "MANUFACTURER", "BRAND",      "DEVICE",
                                        "HARDWARE",    "PRODUCT", "BOARD",        "BOOTLOADER", "SERIAL"};
constexpr std::string_view EMULATOR_KEYWORDS[] = {"vbox86",       "genymotion",
                                                  "generic",      "google_sdk",
                                                  "generic_x86",  "sdk_x86",
                                                  "droid4X",      "ttvm_hdragon",
                                                  "sdk_google",   "ttvm",
                                                  "mit",          "andy",
                                                  "window",       "goldfish",
                                                  "phone",        "android sdk built for x86",
                                                  "sdk",          "android sdk built for x86_64",
                                                  "direct",       "com.google",
                                                  "xaviermobile", "tiantianvm",
                                                  "android_id",   "nox"};

Engine::Device& TheDevice() { return Engine::World::Current().Get<Engine::Device>(); }

int64_t ToMebibytes(uint64_t bytes) { return static_cast<int64_t>(bytes >> 20); }

}  // namespace

int32_t AndroidHelper::GetAndroidSdkVersion() { return TheDevice().Identity.SdkLevel; }

bool AndroidHelper::IsAndroidEmulator() {
  const auto& written = TheDevice().Identity.BuildFields;
  for (const char* field : BUILD_FIELDS) {
    const auto place = written.find(field);
    if (place == written.end()) continue;
    const bool isGivenAway =
        std::any_of(std::begin(EMULATOR_KEYWORDS), std::end(EMULATOR_KEYWORDS),
                    [&](auto keyword) { return Orvex::ContainsIgnoringCase(place->second, keyword); });
    if (isGivenAway) return true;
  }
  return IsBlueStacksEmulator();
}

bool AndroidHelper::IsBlueStacksEmulator() {
  const std::filesystem::path storage = GetAndroidExternalStoragePath();
  std::error_code unreadable;
  return std::filesystem::is_regular_file(storage / "windows", unreadable) ||
         std::filesystem::is_regular_file(storage / ".bstshutdown_sync", unreadable);
}

std::string AndroidHelper::GetAndroidExternalStoragePath() { return TheDevice().Storage.Path; }

int64_t AndroidHelper::AvailableMemory() { return ToMebibytes(TheDevice().Memory.Figures().Available); }
int64_t AndroidHelper::TotalMemory() { return ToMebibytes(TheDevice().Memory.Figures().Total); }
int64_t AndroidHelper::ThresholdMemory() { return ToMebibytes(TheDevice().Memory.Figures().Threshold); }
bool AndroidHelper::IsLowMemory() { return TheDevice().Memory.Figures().IsLow(); }

int64_t DiskUtil::GetAvailableDiskSpace() {
  LogWrapper::Log("Android ExternalStorageDirectory: " + AndroidHelper::GetAndroidExternalStoragePath());
  return static_cast<int64_t>(TheDevice().Storage.Space().Available);
}

bool DiskUtil::IsFull() {
  constexpr uint64_t ROOM = 1 << 20;
  return Engine::World::Exists() && TheDevice().Storage.Space().Available < ROOM;
}

void UrlUtil::OpenUrl(const std::string& url) { TheDevice().Requests.OpenAddress(url); }

}  // namespace Zal
