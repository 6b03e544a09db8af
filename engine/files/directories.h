// Where the application's files are: what ships with the client, what it keeps, and what the system may
// clear.
#pragma once
#include "engine/files/folder.h"

namespace Engine {

struct Directories {
  // Shipped with the client, and only read.
  const Folder Package;
  Folder Persistent;
  Folder TemporaryCache;

  // The user's own folders for an application of this name, as the desktop lays them out.
  static Directories OfThisUser(std::string packagePath, const std::string& applicationName);
  // All below one folder, for tests and trial runs.
  static Directories Below(std::string packagePath, const Folder& folder);
};

}  // namespace Engine
