// What the server remembers, as typed objects: each feature has a struct of its own for whatever it keeps
// state of, be it a player, an alliance or a lobby.
//
//   struct Alliance {
//     static constexpr const char* KIND = "alliance";
//     void Describe(Engine::Fields& fields) { fields("name", Name); }
//     std::string Name;
//   };
//
//   if (Alliance* alliance = world.States.Find<Alliance>(id)) alliance->Name = name;
//
// A struct that begins with more than its members' defaults says so in Begin(). Fields are what the session
// protocol can carry; one that may be none is Optional{}.
//
// All of it lies in one database, which is the truth: what was saved survives the end of the process, also a
// sudden one. Nothing else is remembered here, but for what can't be saved yet. Belongs to the server's thread.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/fields/type_of.h"
#include "engine/files/folder.h"

struct sqlite3;

namespace Backend {

class States {
 public:
  // The folder where the database is, or will be. Of a damaged one, all that can still be read is kept. Throws when it can't
  // be used, as when the disk is full.
  explicit States(const Engine::Folder& folder);
  ~States();
  States(const States&) = delete;
  States& operator=(const States&) = delete;

  // Does something with state. Afterwards all that it changed is saved, or, when it throws, nothing is
  // changed. A change within another one is part of it.
  void Change(const std::function<void()>& change);
  // Does something once the present change is saved, or never when it fails; at once outside of one.
  void WhenSaved(std::function<void()> action);
  // For a change that can't be undone, since more than state has changed with it: when there is no room on the disk, what it
  // changed holds all the same, and is saved with the first change for which there is.
  void KeepUntilSaved() { _isKept = true; }
  // Whether something of that kind still waits.
  bool HasUnsaved() const { return !_unsaved.empty(); }

  // The rest is for what runs within a change. The objects are there until it ends: ask anew in the next one.

  // A new one when there is none yet.
  template <class T>
  T& Get(const std::string& owner) {
    if (T* const known = Find<T>(owner)) return *known;
    const auto made = std::make_shared<T>();
    if constexpr (requires { made->Begin(); }) made->Begin();
    _kept[{T::KIND, owner}].Object = made;
    return *made;
  }
  // None when there is none.
  template <class T>
  T* Find(const std::string& owner) {
    return static_cast<T*>(
        Find({T::KIND, owner}, Engine::TypeOf<T>(), [] { return std::shared_ptr<void>(new T()); }));
  }
  template <class T>
  void Remove(const std::string& owner) {
    if (Find<T>(owner)) _removed.push_back(std::exchange(_kept[{T::KIND, owner}].Object, nullptr));
  }
  // All that this owner has, of whatever kind, also under names that begin with his and a space.
  void RemoveAll(const std::string& owner);
  // Whoever has such an object, sorted.
  template <class T>
  std::vector<std::string> Owners() {
    return OwnersOf(T::KIND);
  }

 private:
  // Its kind and its owner.
  using Key = std::pair<std::string, std::string>;
  struct Kept {
    std::shared_ptr<void> Object;  // none for what isn't there, or not any more
    const Engine::ValueType* Type = nullptr;
    std::string Saved = {};  // as it is in the database; empty when it isn't there
  };

  using Values =
      std::map<Key, std::string>;  // as they are in the database; empty for what isn't there any more

  void* Find(const Key& key, const Engine::ValueType& type, std::shared_ptr<void> (*make)());
  std::vector<std::string> OwnersOf(const std::string& kind);
  void Open();
  void Repair(const std::string& damage);
  void CheckThatItChanges() const;
  Kept Load(const Key& key, const Engine::ValueType& type, std::shared_ptr<void> (*make)());
  std::optional<std::string> Read(const Key& key);
  void Begin();
  void Save();
  Values Changed() const;
  void Write(const Values& values);

  const std::string _path;
  sqlite3* _database = nullptr;
  bool _isChanging = false;
  bool _isKept = false;
  // What the present change has asked for.
  std::map<Key, Kept> _kept;
  std::vector<std::shared_ptr<void>> _removed;
  Values _setAside;  // what can't be read, under another kind
  std::vector<std::function<void()>> _whenSaved;
  // What waits for room on the disk, and what waits for that.
  Values _unsaved;
  std::vector<std::function<void()>> _whenUnsavedIsSaved;
};

}  // namespace Backend
