// Paths of the files from which the game is made, for tools: below the project's folder, or below its folder of assets.
#pragma once
#include <string>
#include <string_view>

namespace Zal {

class WorkspacePaths {
 public:
  explicit WorkspacePaths(std::string assets) : _assets(std::move(assets)) {}

  std::string AssetToAbsolute(std::string_view path) const;
  std::string ProjectToAbsolute(std::string_view path) const;
  std::string AbsoluteToProject(std::string_view path) const;

  // As the disk has it: with slashes, in its letter case, and without "a/.." where that can be taken out.
  static std::string NormalizePath(std::string_view path);
  static std::string RemoveDotDot(std::string path);
  // What isn't there keeps its letters.
  static std::string CorrectCase(std::string_view path);

 private:
  const std::string _assets;
};

}  // namespace Zal
