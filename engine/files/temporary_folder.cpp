#include "engine/files/temporary_folder.h"

#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <system_error>

#include "engine/core/error.h"

namespace Engine {

namespace {

std::string MakeFolder() {
  std::string path = std::filesystem::temp_directory_path() / "fenrix-XXXXXX";
  if (!::mkdtemp(path.data())) {
    throw FileError("Can't make a temporary folder: " + std::generic_category().message(errno));
  }
  return path;
}

}  // namespace

TemporaryFolder::TemporaryFolder() : Folder(MakeFolder()) {}

TemporaryFolder::~TemporaryFolder() {
  std::error_code ignored;
  std::filesystem::remove_all(Path(), ignored);
}

}  // namespace Engine
