// What is loaded by name and type: a shared object (a picture, a sound, a text) or the template of a scene
// object. None when there is nothing of that name and type.
#pragma once
#include <string>
#include <type_traits>
#include <typeinfo>

#include "engine/core/ptr.h"
#include "engine/scene/component.h"

namespace Engine {

// The type that is asked for: a class of shared objects, a component class, or SceneObject for any template.
class AssetType {
 public:
  template <class T>
  static AssetType Of() {
    if constexpr (std::is_base_of_v<Component, T>) {
      return AssetType(typeid(T), nullptr, [](SceneObject& root) { root.Add<T>(); });
    } else if constexpr (std::is_same_v<SceneObject, T>) {
      return AssetType(typeid(T), nullptr, [](SceneObject&) {});
    } else {
      return AssetType(typeid(T), &NewNamed<T>, nullptr);
    }
  }

  const std::type_info& Id() const { return *_id; }
  // As in "Sprite".
  std::string Name() const { return ReadableTypeName(_id->name()); }
  bool IsTemplate() const { return _addTo != nullptr; }
  // A shared object that has nothing but its name. None for a class that only others derive from.
  Ptr<Object> New(const std::string& name) const { return _new(name); }
  // Gives a template what makes it one of this type.
  void AddTo(SceneObject& root) const { _addTo(root); }

 private:
  using Maker = Ptr<Object> (*)(const std::string&);
  using Adder = void (*)(SceneObject&);
  AssetType(const std::type_info& id, Maker make, Adder addTo) : _id(&id), _new(make), _addTo(addTo) {}

  template <class T>
  static Ptr<Object> NewNamed([[maybe_unused]] const std::string& name) {
    if constexpr (std::is_abstract_v<T>) {
      return nullptr;
    } else {
      auto made = Engine::New<T>();
      if constexpr (requires { made->Name = name; }) made->Name = name;
      return made;
    }
  }

  const std::type_info* _id;
  Maker _new;
  Adder _addTo;
};

class Asset {
 public:
  Asset() = default;
  template <class T>
  Asset(Ptr<T> shared) : _shared(std::move(shared)) {}
  Asset(Ref<SceneObject> original) : _template(std::move(original)) {}

  explicit operator bool() const { return _shared || _template; }
  bool operator==(const Asset& other) const = default;

  // The asset as a T: a Ref for scene objects and components, a Ptr for everything else. None when it isn't
  // one.
  template <class T>
  auto As() const {
    if constexpr (std::is_same_v<SceneObject, T>) {
      return _template;
    } else if constexpr (std::is_base_of_v<Component, T>) {
      return _template ? _template->Get<T>() : Ref<T>();
    } else {
      return _shared.As<T>();
    }
  }

  // Whether nobody but this refers to it. Templates belong to the world, and are always in use.
  bool IsUnused() const { return _shared.IsOnlyOne(); }

 private:
  Ptr<Object> _shared;
  Ref<SceneObject> _template;
};

}  // namespace Engine
