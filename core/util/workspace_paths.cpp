/*
 * Converts between absolute paths and paths below the assets folder or its parent. Each result or
 * input passes through NormalizePath, whose order matters: slashes are unified first because the
 * removal of ".." searches for "/", and letter case comes last, when the remaining parts are
 * looked up on the disk.
 */
#include "core/util/workspace_paths.h"

#include <filesystem>

#include "base/values/text.h"

namespace Zal {

using Path = std::filesystem::path;

std::string WorkspacePaths::AssetToAbsolute(std::string_view path) const {
  return NormalizePath((std::filesystem::absolute(_assets) / path).string());
}
std::string WorkspacePaths::ProjectToAbsolute(std::string_view path) const {
  return NormalizePath((std::filesystem::absolute(_assets).parent_path() / path).string());
}
std::string WorkspacePaths::AbsoluteToProject(std::string_view path) const {
  return Path(NormalizePath(path))
      .lexically_relative(std::filesystem::absolute(_assets).parent_path())
      .string();
}

std::string WorkspacePaths::NormalizePath(std::string_view path) {
  return CorrectCase(RemoveDotDot(Orvex::Replace(path, "\\", "/")));
}

// The last one that can be taken out first, until there is none. Names with a dot may be such ones themselves, and stay.
std::string WorkspacePaths::RemoveDotDot(std::string path) {
  for (size_t dots = path.rfind("/.."); dots != path.npos && dots > 0;) {
    const size_t end = path.find_last_not_of('/', dots);
    const size_t before = end == path.npos ? end : path.find_last_of("/.", end);
    const size_t begin = before == path.npos ? 0 : before + 1;
    // Keeps a name that merely begins with two dots, as in "a/..b", from being taken for a step
    // up.
    const bool isWhole = dots + 3 == path.size() || path[dots + 3] == '/';
    const bool isName = isWhole && end != path.npos && begin <= end && (begin == 0 || path[before] == '/');
    if (isName) path.erase(begin, dots + 3 - begin);
    // After a removal the search starts again from the end, because an outer ".." may now follow a
    // plain name. Otherwise it moves on to the left.
    dots = isName ? path.rfind("/..") : path.rfind("/..", dots - 1);
  }
  while (path.size() > 1 && path.ends_with('/')) path.pop_back();
  return path;
}

std::string WorkspacePaths::CorrectCase(std::string_view path) {
  Path corrected;
  for (const Path& part : Path(path)) {
    std::error_code unreadable;
    Path found = part;
    // The folder is listed only when the part doesn't exist as written. If several entries differ
    // only in case, the last one listed wins.
    if (!std::filesystem::exists(corrected / part, unreadable)) {
      const Path folder = corrected.empty() ? Path(".") : corrected;
      for (const auto& entry : std::filesystem::directory_iterator(folder, unreadable))
        if (Orvex::EqualsIgnoringCase(entry.path().filename().string(), part.string()))
          found = entry.path().filename();
    }
    corrected /= found;
  }
  return corrected.string();
}

}  // namespace Zal
