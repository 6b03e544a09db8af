// A thing in a scene: a name, a place relative to its parent, children in order, and components. Main thread
// only.
//
// "Itself active" (IsActiveSelf) and "active" (IsActive: all its parents are, too) differ. The world's
// searches, and those by type below an object, find active objects unless they are told otherwise.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/quaternion.h"
#include "engine/scene/component.h"

namespace Engine {

enum class KeepPlace { Local, World };
enum class Search { ActiveOnly, All };

class SceneObject final : public WorldObject {
 public:
  SceneObject(Scene& scene, std::string name);
  ~SceneObject() override;

  const std::string& Name() const override { return _name; }
  void SetName(std::string name) { _name = std::move(name); }
  std::string Path() const override;
  std::string Tag;
  int Layer = 0;

  bool IsActiveSelf() const { return _activeSelf; }
  bool IsActive() const { return _active; }
  void SetActive(bool active);

  // --- Hierarchy
  Scene& GetScene() const { return *_scene; }
  SceneObject* Parent() const { return _parent; }
  size_t ChildCount() const { return _children.size(); }
  SceneObject& Child(size_t index) const { return *_children.at(index); }
  // The children of this moment, safe to change the hierarchy while walking.
  std::vector<SceneObject*> Children() const;
  SceneObject& AddChild(std::string name);
  // Without a parent it becomes a root of its scene. An object can't move below itself.
  void SetParent(SceneObject* parent, KeepPlace keep = KeepPlace::World);
  bool IsBelow(const SceneObject& ancestor) const;
  size_t SiblingIndex() const;
  void SetSiblingIndex(size_t index);
  // A direct child by name, or a deeper one by its slash-separated path; inactive ones, too.
  SceneObject* FindChild(std::string_view path) const;

  // --- Place
  Vector3 LocalPosition;
  Quaternion LocalRotation;
  Vector3 LocalScale{1, 1, 1};
  Vector3 Position() const;
  void SetPosition(Vector3 position);
  Quaternion Rotation() const;
  void SetRotation(Quaternion rotation);
  Vector3 Scale() const;  // with all parents' scales
  Vector3 ToWorld(Vector3 local) const;
  Vector3 ToLocal(Vector3 world) const;
  Vector3 Forward() const { return Rotation() * Vector3(0, 0, 1); }
  Vector3 Up() const { return Rotation() * Vector3(0, 1, 0); }
  Vector3 Right() const { return Rotation() * Vector3(1, 0, 0); }

  // --- Components
  template <class T>
  T& Add() {
    return static_cast<T&>(Attach(TYPE_OF<T>));
  }
  // The first component that is a T (also an interface), or none.
  template <class T>
  Ref<T> Get() const {
    for (const auto& component : _components) {
      if (T* found = As<T>(*component)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<Ref<T>> GetAll() const {
    std::vector<Ref<T>> found;
    Collect(found);
    return found;
  }
  // The first one on this object or below it, depth first.
  template <class T>
  Ref<T> GetBelow(Search search = Search::ActiveOnly) const {
    if (search == Search::ActiveOnly && !_active) return nullptr;
    if (Ref<T> here = Get<T>()) return here;
    for (const auto& child : _children) {
      if (Ref<T> below = child->GetBelow<T>(search)) return below;
    }
    return nullptr;
  }
  template <class T>
  std::vector<Ref<T>> GetAllBelow(Search search = Search::ActiveOnly) const {
    std::vector<Ref<T>> found;
    CollectBelow(found, search);
    return found;
  }
  // The first one on this object or on the nearest parent that has one.
  template <class T>
  Ref<T> GetAbove() const {
    for (const SceneObject* object = this; object; object = object->_parent) {
      if (Ref<T> here = object->Get<T>()) return here;
    }
    return nullptr;
  }
  const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }

 private:
  friend class Component;
  friend class Copier;
  friend class Scene;
  friend class Scenes;
  friend class World;

  template <class T>
  static constexpr ComponentType TYPE_OF{typeid(T), []() -> Component* { return new T(); }};
  // Looking for a class without subclasses takes one comparison instead of a cast.
  template <class T>
  static T* As(Component& component) {
    if constexpr (std::is_final_v<T> && std::is_base_of_v<Component, T>) {
      return component._type == &TYPE_OF<T> ? static_cast<T*>(&component) : nullptr;
    } else {
      return dynamic_cast<T*>(&component);
    }
  }

  Component& Attach(const ComponentType& type);
  template <class T>
  void Collect(std::vector<Ref<T>>& found) const {
    for (const auto& component : _components) {
      if (T* match = As<T>(*component)) found.push_back(match);
    }
  }
  template <class T>
  void CollectBelow(std::vector<Ref<T>>& found, Search search) const {
    if (search == Search::ActiveOnly && !_active) return;
    Collect(found);
    for (const auto& child : _children) child->CollectBelow(found, search);
  }

  std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
  std::unique_ptr<SceneObject> TakeFromSiblings();
  void UpdateActive();
  void MoveTo(Scene& scene);

  std::string _name;
  bool _activeSelf = true;
  bool _active = false;
  Scene* _scene;
  SceneObject* _parent = nullptr;
  std::vector<std::unique_ptr<SceneObject>> _children;
  std::vector<std::unique_ptr<Component>> _components;
};

template <class T>
T& Component::Sibling() const {
  if (Ref<T> sibling = Owner().Get<T>()) return *sibling;
  if constexpr (std::is_base_of_v<Component, T> && !std::is_abstract_v<T>) {
    return Owner().Add<T>();
  } else {
    throw MissingReference(typeid(T).name());
  }
}
template <class T>
Ref<T> Component::FindSibling() const {
  return Owner().Get<T>();
}

template <class T>
WorldObject* ReferenceTo<T>::MakeOn(SceneObject& object) const {
  if constexpr (std::is_same_v<T, SceneObject>) {
    return &object;
  } else if constexpr (std::is_base_of_v<Component, T> && !std::is_abstract_v<T>) {
    return &object.Add<T>();
  } else {
    return nullptr;
  }
}

}  // namespace Engine
