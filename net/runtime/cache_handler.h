// How the entries of one key are kept. Payload types declare it once, in a list that a function of their .cpp
// answers, and that the framework's start joins with those of the other modules:
//
//   CacheModule FriendCaches() {
//     return {{CacheableType::Of<GetFriendsResponse>(
//                 {Persistence::Disk, Scope::User, LoadCondition::OnSend, Orvex::TimeSpan::FromMinutes(2)})},
//             {ObserverDeclaration::Write<RemoveFriendResponse, GetFriendsResponse>(&RemoveFriend)}};
//   }
#pragma once
#include <map>
#include <vector>

#include "net/runtime/cache_observers.h"

namespace OrvexNet {

class BuildInformation;

class ICacheHandler {
 public:
  virtual ~ICacheHandler() = default;
  virtual const CacheBehavior& Behavior() const = 0;
  // What an entry that is saved now is made with.
  virtual CacheMetadata Metadata() const = 0;
  // Whether an entry that was made with this may still be used.
  virtual bool IsValid(const CacheMetadata& stored) const = 0;
};

struct CacheableType {
  // What else decides whether an entry may still be used.
  struct Versions {
    int32_t FormatVersion = 0;
    std::function<std::string()> DataVersion = nullptr;
    std::function<bool(const CacheMetadata&)> Validate = nullptr;
  };

  template <class T>
  static CacheableType Of(const CacheBehavior& behavior, Versions versions) {
    return {typeid(T), &Make<T>, behavior, std::move(versions)};
  }
  template <class T>
  static CacheableType Of(const CacheBehavior& behavior) {
    return Of<T>(behavior, {});
  }
  // Has no entry of its own; explicit keys keep it.
  template <class T>
  static CacheableType OfExplicitKeys() {
    return {typeid(T), &Make<T>, {}, {}};
  }

  std::string Name() const { return Engine::ReadableTypeName(Type.name()); }

  std::type_index Type;
  Engine::Ptr<Engine::Object> (*New)();
  std::optional<CacheBehavior> Behavior;
  Versions Versions;

 private:
  template <class T>
  static Engine::Ptr<Engine::Object> Make() {
    return Engine::New<T>();
  }
};

struct CacheModule {
  std::vector<CacheableType> Types;
  std::vector<ObserverDeclaration> Observers;
};

// The declarations of all modules. Never changes; any thread.
class CacheDeclarations {
 public:
  // Throws InvalidOperation when two types would share a file.
  explicit CacheDeclarations(const std::vector<CacheModule>& modules);

  // Each answers none for what nobody declares.
  const CacheableType* Find(std::type_index type) const;
  const CacheableType* Find(const std::string& name) const;
  const std::vector<ObserverDeclaration>& Observers() const { return _observers; }

 private:
  std::map<std::string, CacheableType> _types;
  std::vector<ObserverDeclaration> _observers;
};

// Of a declared type.
class TypeCacheHandler : public ICacheHandler {
 public:
  // Throws InvalidOperation for a type without a behaviour.
  TypeCacheHandler(const CacheableType* type, const BuildInformation& build);
  const CacheBehavior& Behavior() const override { return *_type.Behavior; }
  CacheMetadata Metadata() const override;
  bool IsValid(const CacheMetadata& stored) const override {
    return stored.GameVersion == _gameVersion && IsValidForType(stored);
  }

 protected:
  // Whatever the game's version is.
  bool IsValidForType(const CacheMetadata& stored) const;

 private:
  const CacheableType& _type;
  const std::string _gameVersion;
};

// Keeps its entries when the game is updated.
class NonResettableCacheHandler : public TypeCacheHandler {
 public:
  using TypeCacheHandler::TypeCacheHandler;
  bool IsValid(const CacheMetadata& stored) const override { return IsValidForType(stored); }
};

// Of a key with settings of its own.
class ExplicitCacheHandler : public ICacheHandler {
 public:
  ExplicitCacheHandler(const CacheBehavior& behavior, const BuildInformation& build);
  const CacheBehavior& Behavior() const override { return _behavior; }
  CacheMetadata Metadata() const override { return _metadata; }
  bool IsValid(const CacheMetadata& stored) const override { return stored == _metadata; }

 private:
  const CacheBehavior _behavior;
  const CacheMetadata _metadata;
};

}  // namespace OrvexNet
