#include "engine/files/directories.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>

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

// A folder that the desktop has named in the player's language, as in XDG_PICTURES_DIR="$HOME/Bilder".
std::string DesktopFolder(const std::string& variable, const char* belowHome) {
  constexpr std::string_view HOME = "$HOME";
  std::ifstream names(UserFolder("XDG_CONFIG_HOME", "/.config") + "/user-dirs.dirs");
  const std::string start = variable + "=\"";
  for (std::string line; std::getline(names, line);) {
    if (!line.starts_with(start) || !line.ends_with('"')) continue;
    const std::string folder = line.substr(start.size(), line.size() - start.size() - 1);
    if (folder.starts_with('/')) return folder;
    if (folder.starts_with(HOME)) return UserFolder("", folder.substr(HOME.size()).c_str());
  }
  return UserFolder("", belowHome);
}

}  // namespace

Directories::Directories() : Directories(std::make_shared<TemporaryFolder>()) {}

Directories::Directories(std::shared_ptr<const Folder> temporary) : Directories(Below("assets", *temporary)) {
  _temporary = std::move(temporary);
}

Directories Directories::OfThisUser(std::string packagePath, const std::string& applicationName) {
  Directories folders(Folder(std::move(packagePath)),
                      Folder(UserFolder("XDG_DATA_HOME", "/.local/share") + "/" + applicationName),
                      Folder(UserFolder("XDG_CACHE_HOME", "/.cache") + "/" + applicationName));
  folders.Pictures = Folder(DesktopFolder("XDG_PICTURES_DIR", "/Pictures"));
  folders.Videos = Folder(DesktopFolder("XDG_VIDEOS_DIR", "/Videos"));
  return folders;
}

Directories Directories::Below(std::string packagePath, const Folder& folder) {
  return {Folder(std::move(packagePath)), Folder(folder.PathOf("persistent")),
          Folder(folder.PathOf("cache"))};
}

}  // namespace Engine
