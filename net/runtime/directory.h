// One folder of files, as the framework's caches and stores see it. They name entries, never paths, so that
// nothing leads out of the folder: a name that is none throws ArgumentError. What the disk refuses throws
// FileError. Has no state that changes: any thread may use it.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/values/time.h"
#include "engine/core/ptr.h"
#include "engine/files/file.h"
#include "engine/files/folder.h"

namespace OrvexNet {

enum class FileType : uint32_t { File, Directory };

class IDirectory {
 public:
  virtual ~IDirectory() = default;

  // The names of the files, or of the folders, directly in here.
  virtual std::vector<std::string> Scan(FileType type) const = 0;
  // When a file was last written; none when there is no such file.
  virtual std::optional<Orvex::DateTime> GetWriteTime(const std::string& name) const = 0;
  // A file's bytes; none when there is no such file.
  virtual std::optional<std::string> Read(const std::string& name) const = 0;
  // The file holds either the whole new content or, when this throws, what it held before.
  virtual void Write(const std::string& name, std::string_view content,
                     Engine::Flush flush = Engine::Flush::AtOnce) const = 0;
  // The folder of this name, which need not exist: writing to it makes it.
  virtual Engine::Ptr<IDirectory> Open(const std::string& name) const = 0;
  // A file, or a folder with all that is in it. One that isn't there is no failure.
  virtual void Remove(const std::string& name) const = 0;
  // Gives a file that can't be used, if there is one, another name, under which nothing overwrites it.
  virtual void SetAside(const std::string& name) const = 0;
};

enum class DirectoryAccess { ReadOnly, Writable };

class FileDirectory : public IDirectory {
 public:
  explicit FileDirectory(Engine::Folder folder, DirectoryAccess access = DirectoryAccess::Writable)
      : _folder(std::move(folder)), _access(access) {}

  std::vector<std::string> Scan(FileType type) const override;
  std::optional<Orvex::DateTime> GetWriteTime(const std::string& name) const override;
  std::optional<std::string> Read(const std::string& name) const override;
  void Write(const std::string& name, std::string_view content,
             Engine::Flush flush = Engine::Flush::AtOnce) const override;
  Engine::Ptr<IDirectory> Open(const std::string& name) const override;
  void Remove(const std::string& name) const override;
  void SetAside(const std::string& name) const override;

 private:
  // Throws InvalidOperation where nothing may be changed.
  void CheckWritable(const char* change) const;

  const Engine::Folder _folder;
  const DirectoryAccess _access;
};

// Stands for a folder that there is none of: it holds nothing, and writing to it throws NotSupported.
class NullDirectory : public IDirectory {
 public:
  static const Engine::Ptr<IDirectory>& Instance();

  std::vector<std::string> Scan(FileType) const override { return {}; }
  std::optional<Orvex::DateTime> GetWriteTime(const std::string&) const override { return std::nullopt; }
  std::optional<std::string> Read(const std::string&) const override { return std::nullopt; }
  void Write(const std::string& name, std::string_view content,
             Engine::Flush flush = Engine::Flush::AtOnce) const override;
  Engine::Ptr<IDirectory> Open(const std::string&) const override { return Instance(); }
  void Remove(const std::string&) const override {}
  void SetAside(const std::string&) const override {}
};

}  // namespace OrvexNet
