// Texts under keys that outlive the game, for small states: a file each, which is on the disk when the call returns.
// Each dictionary has a name of its own. Main thread only.
//
//   StorageDictionary state = factory.Create("Kestova.ComplianceSdk");
//   state.Set("state", json);
#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/files/folder.h"

namespace Kestova {

class StorageDictionary {
 public:
  explicit StorageDictionary(Engine::Folder folder);

  std::optional<std::string> Find(const std::string& key) const;
  const std::map<std::string, std::string>& All() const { return _values; }
  // Throws FileError when the disk refuses.
  void Set(const std::string& key, const std::string& value);
  void Remove(const std::string& key);

 private:
  Engine::Folder _folder;
  std::map<std::string, std::string> _values;
};

class StorageDictionaryFactory {
 public:
  explicit StorageDictionaryFactory(Engine::Folder folder) : _folder(std::move(folder)) {}

  // Whether it was ever created, and not deleted since.
  bool Exists(const std::string& name) const;
  StorageDictionary Create(const std::string& name) const;
  void Delete(const std::string& name);

 private:
  Engine::Folder _folder;
};

}  // namespace Kestova
