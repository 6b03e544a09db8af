// Arithmetic on paths whose segments are separated by '/'. Nothing here looks at the disk.
#pragma once
#include <string>
#include <string_view>

namespace Orvex {

struct PathUtilities {
  // A rooted input canonicalised; any other one as seen from the directory, or from the current directory when
  // there is none.
  static std::string GetAbsolutePath(std::string_view input, std::string_view directory = "");
  // Without ".", ".." and empty segments. The path must be absolute.
  static std::string Canonicalize(std::string_view path);
  // The file's path as seen from the directory: ".." may lead out of it, but not above where its path begins. The
  // file's path must be relative.
  static std::string Combine(std::string_view directory, std::string_view file);
  // "name.extension"; an empty extension adds nothing.
  static std::string AddExtension(std::string_view input, std::string_view extension);
};

}  // namespace Orvex
