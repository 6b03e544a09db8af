#include "engine/files/folder_lock.h"

#include <cerrno>
#include <chrono>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <system_error>
#include <thread>
#include <unistd.h>

namespace Engine {

namespace {

bool Lock(int file, std::chrono::milliseconds patience) {
  constexpr std::chrono::milliseconds PAUSE(20);
  const auto start = std::chrono::steady_clock::now();
  while (::flock(file, LOCK_EX | LOCK_NB) != 0) {
    if (errno != EWOULDBLOCK || std::chrono::steady_clock::now() - start >= patience) return false;
    std::this_thread::sleep_for(PAUSE);
  }
  return true;
}

}  // namespace

FolderLock::FolderLock(const std::string& folder, const std::string& messageWhenInUse,
                       std::chrono::milliseconds patience) {
  std::error_code failure;
  std::filesystem::create_directories(folder, failure);
  const std::string path = folder + "/.lock";
  _file = ::open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (_file >= 0 && Lock(_file, patience)) return;
  const int reason = errno;
  if (_file >= 0) ::close(_file);
  if (reason == EWOULDBLOCK) throw FolderInUse(messageWhenInUse);
  throw FileError("Can't lock \"" + path + "\": " + std::generic_category().message(reason));
}

FolderLock::~FolderLock() { ::close(_file); }

}  // namespace Engine
