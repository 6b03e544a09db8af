// Where the application's files are: what ships with the client, what it keeps, and what the system may
// clear.
#pragma once
#include <memory>

#include "engine/files/folder.h"

namespace Engine {

struct Directories {
  // The repository's assets, and folders that are deleted with the last copy of this: what a world has until
  // the application gives it others.
  Directories();
  Directories(Folder package, Folder persistent, Folder temporaryCache)
      : Package(std::move(package)),
        Persistent(std::move(persistent)),
        TemporaryCache(std::move(temporaryCache)) {}

  // Shipped with the client, and only read.
  const Folder Package;
  Folder Persistent;
  Folder TemporaryCache;
  // What the player keeps, and looks at with other programs, too. Only OfThisUser names his own folders.
  Folder Pictures{Persistent.PathOf("pictures")}, Videos{Persistent.PathOf("videos")};

  // The user's own folders for an application of this name, as the desktop lays them out.
  static Directories OfThisUser(std::string packagePath, const std::string& applicationName);
  // All below one folder, for tests and for games with a home of their own.
  static Directories Below(std::string packagePath, const Folder& folder);

 private:
  explicit Directories(std::shared_ptr<const Folder> temporary);
  std::shared_ptr<const Folder> _temporary;
};

}  // namespace Engine
