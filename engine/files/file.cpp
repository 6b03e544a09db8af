#include "engine/files/file.h"

#include <cerrno>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <system_error>
#include <unistd.h>

#include "engine/core/error.h"

namespace Engine {

namespace {

[[noreturn]] void Fail(const std::string& what, const std::string& path, int reason = errno) {
  throw FileError(what + " \"" + path + "\": " + std::generic_category().message(reason));
}

// An open file, closed with its owner.
class Descriptor {
 public:
  explicit Descriptor(int number) : _number(number) {}
  ~Descriptor() {
    if (_number >= 0) ::close(_number);
  }
  Descriptor(const Descriptor&) = delete;
  Descriptor& operator=(const Descriptor&) = delete;
  int Number() const { return _number; }
  // Tells of errors that a disk reports only at the end.
  bool Close() { return ::close(std::exchange(_number, -1)) == 0; }

 private:
  int _number;
};

bool WriteAll(int file, std::string_view content) {
  while (!content.empty()) {
    const ssize_t written = ::write(file, content.data(), content.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) return false;
    content.remove_prefix(written);
  }
  return true;
}

std::string ReadAll(int file, const std::string& path) {
  struct stat facts;
  const size_t expected = ::fstat(file, &facts) == 0 && facts.st_size > 0 ? facts.st_size : 0;
  // One byte more, so that the end shows without growing.
  std::string content(expected + 1, '\0');
  size_t length = 0;
  while (true) {
    if (length == content.size()) content.resize(2 * length + 4096);
    const ssize_t count = ::read(file, content.data() + length, content.size() - length);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) Fail("Can't read", path);
    if (count == 0) break;
    length += count;
  }
  content.resize(length);
  return content;
}

// A file that exists no longer than this, unless it was renamed.
struct Temporary {
  explicit Temporary(const std::string& path)
      : Path(path + ".XXXXXX"), File(::mkostemp(Path.data(), O_CLOEXEC)) {}
  ~Temporary() {
    if (!WasRenamed) ::unlink(Path.c_str());
  }
  std::string Path;
  Descriptor File;
  bool WasRenamed = false;
};

}  // namespace

std::optional<std::string> ReadFileIfThere(const std::string& path) {
  const Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
  if (file.Number() >= 0) return ReadAll(file.Number(), path);
  if (errno == ENOENT || errno == ENOTDIR) return std::nullopt;
  Fail("Can't open", path);
}

std::string ReadFile(const std::string& path) {
  std::optional<std::string> content = ReadFileIfThere(path);
  if (!content) Fail("Can't open", path, ENOENT);
  return std::move(*content);
}

void WriteFileAtomically(const std::string& path, std::string_view content) {
  std::filesystem::path folder = std::filesystem::path(path).parent_path();
  if (folder.empty()) folder = ".";
  std::error_code failure;
  std::filesystem::create_directories(folder, failure);
  if (failure) Fail("Can't make the folder of", path, failure.value());

  Temporary next(path);
  if (next.File.Number() < 0) Fail("Can't write beside", path);
  if (!WriteAll(next.File.Number(), content) || ::fsync(next.File.Number()) != 0 || !next.File.Close()) {
    Fail("Can't write", path);
  }
  if (::rename(next.Path.c_str(), path.c_str()) != 0) Fail("Can't replace", path);
  next.WasRenamed = true;

  // Without this the new name may be lost when the machine stops; the old file would then still be whole.
  const Descriptor parent(::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
  if (parent.Number() >= 0) ::fsync(parent.Number());
}

std::string SetFileAside(const std::string& path) {
  std::string aside = path + ".damaged";
  std::error_code ignored;
  for (int i = 2; std::filesystem::exists(aside, ignored); i++)
    aside = path + ".damaged-" + std::to_string(i);
  if (::rename(path.c_str(), aside.c_str()) != 0) Fail("Can't set aside", path);
  return aside;
}

DiskSpace DiskSpaceAt(const std::string& path) {
  std::filesystem::path existing = path;
  std::error_code failure;
  while (existing.has_relative_path() && !std::filesystem::exists(existing, failure))
    existing = existing.parent_path();
  const auto space = std::filesystem::space(existing.empty() ? "." : existing, failure);
  if (failure) Fail("Can't tell the disk space at", path, failure.value());
  return {space.capacity, space.available};
}

}  // namespace Engine
