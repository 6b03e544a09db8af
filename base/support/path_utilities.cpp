#include "base/support/path_utilities.h"

#include <filesystem>
#include <vector>

#include "base/values/text.h"
#include "engine/core/error.h"

namespace Orvex {

namespace {

bool IsAbsolute(std::string_view path) { return path.starts_with('/'); }

void Follow(std::string_view path, std::vector<std::string>& segments) {
  for (std::string& segment : Split(path, '/')) {
    if (segment.empty() || segment == ".") continue;
    if (segment != "..") {
      segments.push_back(std::move(segment));
    } else if (!segments.empty()) {
      segments.pop_back();
    }
  }
}

std::string Resolve(std::string_view directory, std::string_view file) {
  std::vector<std::string> segments;
  Follow(directory, segments);
  Follow(file, segments);
  return (IsAbsolute(directory) ? "/" : "") + Join(segments, "/");
}

}  // namespace

std::string PathUtilities::GetAbsolutePath(std::string_view input, std::string_view directory) {
  if (IsAbsolute(input)) return Canonicalize(input);
  return Combine(directory.empty() ? std::filesystem::current_path().string() : std::string(directory),
                 input);
}

std::string PathUtilities::Canonicalize(std::string_view path) {
  if (!IsAbsolute(path)) throw Engine::ArgumentError("Path is not absolute. (Parameter 'path')");
  return Resolve(path, "");
}

std::string PathUtilities::Combine(std::string_view directory, std::string_view file) {
  if (IsAbsolute(file)) throw Engine::ArgumentError("File path is absolute. (Parameter 'file')");
  return Resolve(directory, file);
}

std::string PathUtilities::AddExtension(std::string_view input, std::string_view extension) {
  return extension.empty() ? std::string(input) : Format("{0}.{1}", input, extension);
}

}  // namespace Orvex
