// Keeps the units of the game data on the device, so that the server sends only what has changed: a file for
// each unit. What can't be read or written is logged, and fetched anew the next time.
#pragma once
#include <map>
#include <string>

#include "data/manager/authored_units.h"
#include "engine/files/folder.h"

namespace Zal {

class GameServerCache {
 public:
  // Reads what is in the folder.
  explicit GameServerCache(Engine::Folder folder);

  const std::map<std::string, AuthoredDataUnit>& AuthoredDataUnits() const { return _authoredDataUnits; }
  // None when it isn't kept.
  const AuthoredDataUnit* Find(const std::string& name) const;
  void Cache(const AuthoredDataUnit& unit);
  void Delete(const std::string& name);
  void ClearCache();

 private:
  Engine::Folder _directory;
  std::map<std::string, AuthoredDataUnit> _authoredDataUnits;
};

}  // namespace Zal
