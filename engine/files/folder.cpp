#include "engine/files/folder.h"

#include <algorithm>
#include <filesystem>
#include <system_error>

#include "engine/core/contains.h"
#include "engine/core/error.h"
#include "engine/files/file.h"

namespace Engine {

Folder::Folder(std::string path) : _path(std::filesystem::absolute(path).lexically_normal()) {
  if (_path.size() > 1 && _path.ends_with('/')) _path.pop_back();
}

std::string Folder::PathOf(std::string_view relative) const {
  const std::filesystem::path inside = std::filesystem::path(relative).lexically_normal();
  const bool goesUp = !inside.empty() && *inside.begin() == "..";
  if (inside.is_absolute() || goesUp || Contains(relative, '\0')) {
    throw ArgumentError("The path \"" + std::string(relative) + "\" leaves its folder.");
  }
  return inside.empty() || inside == "." ? _path : _path + "/" + inside.string();
}

bool Folder::Has(std::string_view relative) const {
  std::error_code ignored;
  return std::filesystem::exists(PathOf(relative), ignored);
}

std::string Folder::Read(std::string_view relative) const { return ReadFile(PathOf(relative)); }

std::optional<std::string> Folder::ReadIfThere(std::string_view relative) const {
  return ReadFileIfThere(PathOf(relative));
}

std::vector<std::string> Folder::List(std::string_view relative) const {
  std::vector<std::string> found;
  std::error_code failure;
  std::filesystem::recursive_directory_iterator entries(PathOf(relative), failure), end;
  while (!failure && entries != end) {
    if (entries->is_regular_file(failure)) found.push_back(entries->path().string().substr(_path.size() + 1));
    entries.increment(failure);
  }
  if (failure && failure != std::errc::no_such_file_or_directory) {
    throw FileError("Can't list \"" + PathOf(relative) + "\": " + failure.message());
  }
  std::sort(found.begin(), found.end());
  return found;
}

void Folder::Write(std::string_view relative, std::string_view content) {
  WriteFileAtomically(PathOf(relative), content);
}

bool Folder::Delete(std::string_view relative) {
  std::error_code failure;
  const bool wasThere = std::filesystem::remove_all(PathOf(relative), failure) > 0;
  if (failure) throw FileError("Can't delete \"" + PathOf(relative) + "\": " + failure.message());
  return wasThere;
}

}  // namespace Engine
