#include "engine/files/directories.h"

#include <cstdlib>
#include <filesystem>

#include "engine/files/temporary_folder.h"

namespace Engine {

namespace {

// A folder named by the environment, which counts only when it is absolute, or its usual place below the
// user's home.
std::string UserFolder(const char* variable, const char* belowHome) {
  const char* named = std::getenv(variable);
  if (named && named[0] == '/') return named;
  const char* home = std::getenv("HOME");
  return (home && home[0] == '/' ? std::string(home) : std::filesystem::temp_directory_path().string()) +
         belowHome;
}

}  // namespace

Directories::Directories() : Directories(std::make_shared<TemporaryFolder>()) {}

Directories::Directories(std::shared_ptr<const Folder> temporary) : Directories(Below("assets", *temporary)) {
  _temporary = std::move(temporary);
}

Directories Directories::OfThisUser(std::string packagePath, const std::string& applicationName) {
  return {Folder(std::move(packagePath)),
          Folder(UserFolder("XDG_DATA_HOME", "/.local/share") + "/" + applicationName),
          Folder(UserFolder("XDG_CACHE_HOME", "/.cache") + "/" + applicationName)};
}

Directories Directories::Below(std::string packagePath, const Folder& folder) {
  return {Folder(std::move(packagePath)), Folder(folder.PathOf("persistent")),
          Folder(folder.PathOf("cache"))};
}

}  // namespace Engine
