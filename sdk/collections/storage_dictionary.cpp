/*
 * Each value is a file named by its encoded key, and a map in memory holds what could be read. The
 * constructor fills the map from the folder, Find answers from the map alone, and Set and Remove
 * change the disk before the map. The factory encodes a dictionary's name in the same way to get
 * its folder.
 */
#include "sdk/collections/storage_dictionary.h"

#include <filesystem>

#include "base/support/base64.h"
#include "engine/core/contains.h"
#include "engine/core/error.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

namespace {

// Keys may hold anything. These symbols can stand in the names of files.
constexpr std::string_view SYMBOLS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+_=";

// The symbols have '_' and no '/', so a key can't split into folders: "abc" becomes "YWJj".
std::string FileOf(const std::string& key) {
  return Orvex::ToBase64({reinterpret_cast<const uint8_t*>(key.data()), key.size()}, SYMBOLS);
}

}  // namespace

StorageDictionary::StorageDictionary(Engine::Folder folder) : _folder(std::move(folder)) {
  static const Logger& log =
      LoggerManager::GetLogger("Kestova.CommonSdk.Collections.FileSystemStorageDictionary");
  std::vector<std::string> files;
  try {
    files = _folder.List();
  } catch (const Engine::FileError&) {
    log.Error("The stored values can't be listed, and are left out", std::current_exception());
  }
  for (const std::string& file : files) {
    if (Engine::Contains(file, '/')) continue;  // another folder's
    const std::optional<std::string> key = Orvex::FromBase64(file, SYMBOLS);
    try {
      // FileOf can't have made a name that doesn't decode, so no key could ever reach this file.
      if (!key) {
        log.Error("Bad key in filesystem: " + _folder.PathOf(file));
        _folder.Delete(file);
        continue;
      }
      _values[*key] = _folder.Read(file);
    } catch (const Engine::Error&) {
      // It stays where it is: perhaps it can be read another time.
      log.Error("The stored value in " + _folder.PathOf(file) + " can't be used", std::current_exception());
    }
  }
}

std::optional<std::string> StorageDictionary::Find(const std::string& key) const {
  const auto found = _values.find(key);
  return found == _values.end() ? std::nullopt : std::optional(found->second);
}

void StorageDictionary::Set(const std::string& key, const std::string& value) {
  // The disk comes first: if it throws, the map still has the old value.
  _folder.Write(FileOf(key), value);
  _values[key] = value;
}

void StorageDictionary::Remove(const std::string& key) {
  _folder.Delete(FileOf(key));
  _values.erase(key);
}

bool StorageDictionaryFactory::Exists(const std::string& name) const { return _folder.Has(FileOf(name)); }
// Each call reads the folder into a new map, so two dictionaries of one name don't see each
// other's later changes.
StorageDictionary StorageDictionaryFactory::Create(const std::string& name) const {
  const std::string folder = _folder.PathOf(FileOf(name));
  std::error_code refused;  // the first value that is written tells of it
  std::filesystem::create_directories(folder, refused);
  return StorageDictionary(Engine::Folder(folder));
}
void StorageDictionaryFactory::Delete(const std::string& name) { _folder.Delete(FileOf(name)); }

}  // namespace Kestova
