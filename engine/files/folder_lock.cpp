#include "engine/files/folder_lock.h"

#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <system_error>
#include <unistd.h>

namespace Engine {

FolderLock::FolderLock(const std::string& folder, const std::string& messageWhenInUse) {
  std::error_code failure;
  std::filesystem::create_directories(folder, failure);
  const std::string path = folder + "/.lock";
  _file = ::open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (_file >= 0 && ::flock(_file, LOCK_EX | LOCK_NB) == 0) return;
  const int reason = errno;
  if (_file >= 0) ::close(_file);
  if (reason == EWOULDBLOCK) throw FolderInUse(messageWhenInUse);
  throw FileError("Can't lock \"" + path + "\": " + std::generic_category().message(reason));
}

FolderLock::~FolderLock() { ::close(_file); }

}  // namespace Engine
