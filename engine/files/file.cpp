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
  const std::string message = what + " \"" + path + "\": " + std::generic_category().message(reason);
  // A file that may not grow further is as good as a full disk.
  if (reason == ENOSPC || reason == EDQUOT || reason == EFBIG) throw DiskFull(message);
  throw FileError(message);
}

// An open file, closed with its owner.
struct Descriptor {
  explicit Descriptor(int number) : Number(number) {}
  ~Descriptor() {
    if (Number >= 0) ::close(Number);
  }
  Descriptor(const Descriptor&) = delete;
  Descriptor& operator=(const Descriptor&) = delete;
  const int Number;
};

std::filesystem::path FolderOf(const std::string& path) {
  const std::filesystem::path folder = std::filesystem::path(path).parent_path();
  return folder.empty() ? "." : folder;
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

}  // namespace

std::optional<std::string> ReadFileIfThere(const std::string& path) {
  const Descriptor file(::open(path.c_str(), O_RDONLY | O_CLOEXEC));
  if (file.Number >= 0) return ReadAll(file.Number, path);
  if (errno == ENOENT || errno == ENOTDIR) return std::nullopt;
  Fail("Can't open", path);
}

std::string ReadFile(const std::string& path) {
  std::optional<std::string> content = ReadFileIfThere(path);
  if (!content) Fail("Can't open", path, ENOENT);
  return std::move(*content);
}

namespace {

// Grows beside the file whose place it takes with Commit. Without that nothing is left.
class AtomicFile {
 public:
  explicit AtomicFile(std::string path);
  ~AtomicFile();
  void Write(std::string_view content);
  void Commit(Flush flush);

 private:
  const std::string _path;
  std::string _temporaryPath;
  int _file = -1;
};

AtomicFile::AtomicFile(std::string path) : _path(std::move(path)), _temporaryPath(_path + ".XXXXXX") {
  std::error_code failure;
  std::filesystem::create_directories(FolderOf(_path), failure);
  if (failure) Fail("Can't make the folder of", _path, failure.value());
  _file = ::mkostemp(_temporaryPath.data(), O_CLOEXEC);
  if (_file < 0) Fail("Can't write beside", _path);
}

AtomicFile::~AtomicFile() {
  if (_file >= 0) ::close(_file);
  if (!_temporaryPath.empty()) ::unlink(_temporaryPath.c_str());
}

void AtomicFile::Write(std::string_view content) {
  while (!content.empty()) {
    const ssize_t written = ::write(_file, content.data(), content.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) Fail("Can't write", _path);
    content.remove_prefix(written);
  }
}

void AtomicFile::Commit(Flush flush) {
  // Some disks report a failed write only here.
  if (flush == Flush::AtOnce && ::fsync(_file) != 0) Fail("Can't write", _path);
  if (::close(std::exchange(_file, -1)) != 0) Fail("Can't write", _path);
  if (::rename(_temporaryPath.c_str(), _path.c_str()) != 0) Fail("Can't replace", _path);
  _temporaryPath.clear();
  if (flush == Flush::Later) return;

  // Without this the new name may be lost when the machine stops; the old file would then still be whole.
  const Descriptor folder(::open(FolderOf(_path).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
  if (folder.Number >= 0) ::fsync(folder.Number);
}

}  // namespace

void WriteFileAtomically(const std::string& path, std::string_view content, Flush flush) {
  AtomicFile file(path);
  file.Write(content);
  file.Commit(flush);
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
