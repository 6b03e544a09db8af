// The framework's small persistent store: values of any kind by key, in one JSON file that is read at once
// and written only when it is saved. One thread at a time.
#pragma once
#include <optional>
#include <string>

#include "base/json/json_mapper.h"
#include "base/support/authenticated_cipher.h"
#include "net/runtime/directory_manager.h"

namespace OrvexNet {

class Configuration;

class PreferencesException : public Engine::Error {
 public:
  explicit PreferencesException(std::exception_ptr cause,
                                const std::string& message = "An error occured trying to write preferences.")
      : Error(message, cause) {}
};
class PreferencesInsufficientSpaceException : public PreferencesException {
 public:
  explicit PreferencesInsufficientSpaceException(std::exception_ptr cause = nullptr)
      : PreferencesException(cause, "Insufficient space on the device to save preferences.") {}
};

// Encrypts preferences and caches on the device, with the key from the configuration document. What is written
// with another key can't be read any more.
class StorageCipher : public Orvex::AuthenticatedCipher {
 public:
  using AuthenticatedCipher::AuthenticatedCipher;
  explicit StorageCipher(const Engine::Ptr<Configuration>& configuration);
};

class Preferences {
 public:
  static constexpr const char* DEFAULT_FILENAME = "Preferences.json";

  // The store that all services share.
  Preferences(Engine::Ptr<DirectoryManager> directories, Engine::Ptr<StorageCipher> cipher);
  // The file's name is relative to the application's persistent folder. Without a cipher it is plain text.
  Preferences(Engine::Ptr<DirectoryManager> directories, std::string filename,
              Engine::Ptr<StorageCipher> cipher);

  // Counts from the next load or save on.
  std::string Filename;
  // Another file beside this one, with the same key.
  Preferences OpenBeside(const std::string& prefix) const {
    return {_directories, prefix + Filename, _cipher};
  }
  // Replaces everything by what the file holds. Answers false, and holds nothing, when there is no file or it
  // can't be read; such a file is set aside by the next save.
  bool LoadFromDisk();
  // Never throws: what went wrong shows in LastSaveError, and the old file stays as it was. What can be had again needn't
  // wait for the disk.
  void SaveToDisk(Engine::Flush flush = Engine::Flush::AtOnce);
  // A PreferencesException, or none.
  std::exception_ptr LastSaveError() const { return _lastSaveError; }
  // Whether there was a file at the last load that couldn't be read.
  bool IsDamaged() const { return _isDamaged; }

  bool Exist(const std::string& key) const { return _json.Contains(key); }
  // The default value of T for a key that is absent or null. Throws FormatError for a value that is no T.
  template <class T>
  T Get(const std::string& key) const {
    const Orvex::JsonValue* value = _json.Find(key);
    return value ? Orvex::JsonMapper::To<T>(*value) : T{};
  }
  // None for a key that is absent or holds no T.
  template <class T>
  std::optional<T> TryGet(const std::string& key) const {
    const Orvex::JsonValue* value = _json.Find(key);
    if (!value || value->IsNull()) return std::nullopt;
    try {
      return Orvex::JsonMapper::To<T>(*value);
    } catch (const Engine::Error&) {
      return std::nullopt;
    }
  }
  void Set(const std::string& key, Orvex::JsonValue value) { _json[key] = std::move(value); }
  // Takes records, lists and whatever else has fields.
  template <class T>
  void SetStructure(const std::string& key, const T& value) {
    Set(key, Orvex::JsonMapper::From(value));
  }
  void Remove(const std::string& key) { _json.Remove(key); }
  void Clean() { _json.clear(); }
  // Cleans and saves.
  void Reset();

 private:
  // The folder of the file, and the file's name in it.
  std::pair<Engine::Ptr<IDirectory>, std::string> Place() const;
  std::optional<Orvex::JsonValue::Object> Read(std::string content) const;

  const Engine::Ptr<DirectoryManager> _directories;
  const Engine::Ptr<StorageCipher> _cipher;
  Orvex::JsonValue::Object _json;
  // The name of a file that is there and couldn't be read.
  std::string _unreadable;
  bool _isDamaged = false;
  std::exception_ptr _lastSaveError;
};

// Whether the device has room for what the framework must save.
struct HardwareProfiler {
  // In whole mebibytes.
  static int32_t GetAvailableDiskSpace();
  static bool DoesHaveEnoughSpace() { return GetAvailableDiskSpace() > 10; }
};

}  // namespace OrvexNet
