#include "net/runtime/directory.h"

#include <filesystem>
#include <sys/stat.h>

#include "engine/core/error.h"
#include "engine/core/machine_date.h"

namespace OrvexNet {

namespace {

// Answers the name, once it is clear that it is one.
const std::string& Checked(const std::string& name) {
  if (name.empty()) throw Engine::ArgumentMissing("name");
  if (name != "." && name != ".." && name.find_first_of(std::string_view("/\0", 2)) == name.npos) return name;
  throw Engine::ArgumentError("The file or directory name is invalid or contains invalid characters.");
}

}  // namespace

void FileDirectory::CheckWritable(const char* change) const {
  if (_access == DirectoryAccess::ReadOnly)
    throw Engine::InvalidOperation(std::string("Cannot ") + change + " in read-only directory.");
}

std::vector<std::string> FileDirectory::Scan(FileType type) const {
  std::vector<std::string> names;
  std::error_code failure;
  std::filesystem::directory_iterator entries(_folder.Path(), failure), end;
  while (!failure && entries != end) {
    std::error_code ignored;
    const bool isWanted =
        type == FileType::File ? entries->is_regular_file(ignored) : entries->is_directory(ignored);
    if (isWanted) names.push_back(entries->path().filename().string());
    entries.increment(failure);
  }
  if (failure && failure != std::errc::no_such_file_or_directory)
    throw Engine::FileError("Can't list \"" + _folder.Path() + "\": " + failure.message());
  std::sort(names.begin(), names.end());
  return names;
}

std::optional<Orvex::DateTime> FileDirectory::GetWriteTime(const std::string& name) const {
  struct stat facts;
  if (::stat(_folder.PathOf(Checked(name)).c_str(), &facts) != 0) return std::nullopt;
  return Orvex::DateTime::FromUnixSeconds(facts.st_mtim.tv_sec + Engine::ClockAhead().count()) +
         Orvex::TimeSpan::FromTicks(facts.st_mtim.tv_nsec / 100);
}

std::optional<std::string> FileDirectory::Read(const std::string& name) const {
  return _folder.ReadIfThere(Checked(name));
}

void FileDirectory::Write(const std::string& name, std::string_view content, Engine::Flush flush) const {
  CheckWritable("write");
  Engine::WriteFileAtomically(_folder.PathOf(Checked(name)), content, flush);
}

Engine::Ptr<IDirectory> FileDirectory::Open(const std::string& name) const {
  return Engine::New<FileDirectory>(Engine::Folder(_folder.PathOf(Checked(name))), _access);
}

void FileDirectory::Remove(const std::string& name) const {
  CheckWritable("remove");
  Engine::Folder(_folder).Delete(Checked(name));
}

void FileDirectory::SetAside(const std::string& name) const {
  CheckWritable("rename");
  if (_folder.Has(Checked(name))) Engine::SetFileAside(_folder.PathOf(name));
}

const Engine::Ptr<IDirectory>& NullDirectory::Instance() {
  static const Engine::Ptr<IDirectory> INSTANCE = Engine::New<NullDirectory>();
  return INSTANCE;
}

void NullDirectory::Write(const std::string&, std::string_view, Engine::Flush) const {
  throw Engine::NotSupported("There is no directory to write to.");
}

}  // namespace OrvexNet
