#include "engine/files/package_path.h"

#include <filesystem>

#include "engine/core/error.h"

namespace Engine {

std::string PackagePath() {
  namespace files = std::filesystem;
  const files::path program = files::read_symlink("/proc/self/exe");
  for (files::path folder = program.parent_path(); folder != folder.parent_path();
       folder = folder.parent_path()) {
    if (files::is_directory(folder / "assets")) return folder / "assets";
  }
  throw FileError("The folder \"assets\" is missing, which belongs beside " + program.string() + ".");
}

}  // namespace Engine
