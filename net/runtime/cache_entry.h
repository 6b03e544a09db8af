// What the caches hold, under which keys, and how long.
#pragma once
#include <optional>
#include <string>
#include <typeindex>

#include "base/values/time.h"
#include "engine/core/object.h"
#include "engine/core/ptr.h"

namespace OrvexNet {

// Whether an entry is written to disk, and if so, to the folders that the system may clear or to the others.
// The numbers here are part of the contract.
enum class Persistence : int32_t {
  None = 0,
  Session = 1,
  Disk = 2,
  DiskTemporary = 2,
  Permanent = 4,
  DiskPermanent = 6
};
// Whose entry it is: the player's, or that of all who play on the device.
enum class Scope : int32_t { None, User, Device };
// When an entry may answer a request: always, or only while the request's next call is held back.
enum class LoadCondition : int32_t { None, OnSend, OnThrottled };

struct CacheBehavior {
  OrvexNet::Persistence Persistence = Persistence::None;
  OrvexNet::Scope Scope = Scope::None;
  OrvexNet::LoadCondition LoadCondition = LoadCondition::None;
  // How long an entry lasts; zero is for ever.
  Orvex::TimeSpan Time = {};
  // How often it is maintained at most; zero is never.
  Orvex::TimeSpan Cycle = {};
};

// What an entry was made with, and must match to be used.
struct CacheMetadata {
  void Describe(Engine::Fields& fields);
  bool operator==(const CacheMetadata&) const = default;

  std::string GameVersion;
  std::string DataVersion;
  int32_t FormatVersion = 0;
};

// Shared by all who ask for it: who changes one saves it again.
class CacheEntry {
 public:
  CacheMetadata Metadata;
  Engine::Ptr<Engine::Object> Object;
  // When it was last saved, or loaded from disk.
  Orvex::DateTime Timestamp;
  // When it was last maintained.
  Orvex::DateTime LastCycleTimestamp;
};

// Names one entry. Keys are equal when their type and name are.
class CacheKey {
 public:
  // Names the entry's file, too.
  std::string Name() const;
  const std::optional<std::type_index>& Type() const { return _type; }
  // The settings of a key that brings its own.
  const std::optional<CacheBehavior>& Behavior() const { return _behavior; }

  bool operator==(const CacheKey& other) const { return _type == other._type && _name == other._name; }
  bool operator<(const CacheKey& other) const {
    return _type != other._type ? _type < other._type : _name < other._name;
  }

 protected:
  explicit CacheKey(std::type_index type) : _type(type) {}
  CacheKey(std::string name, CacheBehavior behavior) : _name(std::move(name)), _behavior(behavior) {}

 private:
  std::optional<std::type_index> _type;
  std::string _name;
  std::optional<CacheBehavior> _behavior;
};

// The one entry of a payload type.
struct TypeCacheKey : CacheKey {
  explicit TypeCacheKey(std::type_index type) : CacheKey(type) {}
  template <class T>
  static TypeCacheKey Make() {
    return TypeCacheKey(typeid(T));
  }
};

// An entry with a name and settings of its own. The name must be able to name a file.
struct ExplicitCacheKey : CacheKey {
  ExplicitCacheKey(std::string name, CacheBehavior behavior) : CacheKey(std::move(name), behavior) {}
};

}  // namespace OrvexNet
