// The files below one folder, reached by paths relative to it. A path that would leave the folder throws
// ArgumentError; what the disk refuses throws FileError. Has no state beyond its path: any thread may use it.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Folder {
 public:
  // Need not exist yet: writing makes what is missing.
  explicit Folder(std::string path);

  const std::string& Path() const { return _path; }
  // The whole path of a file or folder in here.
  std::string PathOf(std::string_view relative) const;

  bool Has(std::string_view relative) const;
  // The bytes of a file.
  std::string Read(std::string_view relative) const;
  // None when there is no such file.
  std::optional<std::string> ReadIfThere(std::string_view relative) const;
  // The files in a folder and in those below it, as paths relative to this folder, sorted. None when it
  // doesn't exist.
  std::vector<std::string> List(std::string_view relative = "") const;

  // Atomically, as WriteFileAtomically does.
  void Write(std::string_view relative, std::string_view content);
  // A file, or a folder with all that is in it. Answers whether there was one.
  bool Delete(std::string_view relative);

 private:
  std::string _path;
};

}  // namespace Engine
