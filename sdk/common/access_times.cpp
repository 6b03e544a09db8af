/*
 * Writes a file, waits, reads it and compares its access time before and after; a refusal by the
 * disk is logged and gives false.
 */
#include "sdk/common/access_times.h"

#include <sys/stat.h>

#include "base/support/guid.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

namespace {

// In nanoseconds since 1970.
int64_t LastAccessOf(const std::string& path) {
  struct stat facts{};
  if (stat(path.c_str(), &facts) != 0) throw Engine::FileError("It has gone: " + path);
  return int64_t(facts.st_atim.tv_sec) * 1'000'000'000 + facts.st_atim.tv_nsec;
}

}  // namespace

IFuture<bool> KeepsAccessTimes(Engine::Folder folder, Engine::Ptr<IExecutor> executor) {
  static const Logger& log = LoggerManager::GetLogger("Kestova.CommonSdk.Platform.Storage");
  constexpr int64_t LONG_ENOUGH_MS = 1500;
  const std::string file = Orvex::Guid::NewGuid().ToText(), path = folder.PathOf(file);
  try {
    folder.Write(file, "delete me");
    const int64_t written = LastAccessOf(path);
    // On a disk that counts whole seconds, a write at 10.2 and a read at 11.7 give 10 and 11.
    // Without the pause both could give 10, and the answer would be false.
    const IFuture<> pause = executor->Execute(LONG_ENOUGH_MS, [] {});
    co_await pause;
    folder.Read(file);
    const bool isKept = LastAccessOf(path) != written;
    folder.Delete(file);
    co_return isKept;
  } catch (const Engine::FileError&) {
    log.Error("The disk's times of access can't be tried out", std::current_exception());
  }
  co_return false;
}

}  // namespace Kestova
