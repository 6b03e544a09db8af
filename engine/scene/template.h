// Templates: objects that are never active themselves and are copied into scenes. A template needs no
// authored art: it is built from the fields that its component describes. For each reference that nothing has
// set it gets a child object with that component, named after the field; fields marked OnSameObject get a
// companion instead, and those marked LeftEmpty nothing. One to the component's own class, or to that of a
// component that it is a part of, refers back to it. Lists get as many elements as their Count says.
// Component::ArrangeTemplate adds what fields can't say.
//
//   Template<Row> _row;                                  // a field: built when it is first used
//   Row& row = Instantiate(_row, &_list->Owner());       // a copy, whose OnCreated and OnEnabled have run
#pragma once
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/scene/copier.h"
#include "engine/scene/world.h"

namespace Engine {

// All templates of a world, by type and by name.
class Templates {
 public:
  explicit Templates(World& world) : _scene(world, "Templates") { _scene._isLive = false; }

  // The template of a component class, built on first use.
  template <class T>
  T& Of() {
    Ref<Component>& known = _byType[typeid(T)];
    if (!known) {
      const auto add = [](SceneObject& root) { root.Add<T>(); };
      known = Make(ReadableTypeName(typeid(T).name()), add).template Get<T>();
    }
    return static_cast<T&>(*known);
  }

  // Makes a template known under a name, for those who ask by name alone. It is built on first use, from a
  // component class, or by a function that gives the object components and children.
  template <class T>
  void Define(const std::string& name) {
    Define(name, [](SceneObject& root) { root.Add<T>(); });
  }
  void Define(const std::string& name, std::function<void(SceneObject&)> add) {
    _byName[name] = {std::move(add), nullptr};
  }
  bool IsDefined(const std::string& name) const { return _byName.contains(name); }
  // All of them, sorted.
  std::vector<std::string> Names() const;
  // The template of this name, or none.
  Ref<SceneObject> Find(const std::string& name);

  // Raised for each new template before it is first copied: the interface kit arranges its rectangles then.
  Event<SceneObject&> Built;

 private:
  struct Named {
    std::function<void(SceneObject&)> Add;
    Ref<SceneObject> Built;
  };
  // What the fields of the added components refer to is built, too.
  SceneObject& Make(std::string name, const std::function<void(SceneObject&)>& add);

  Scene _scene;
  std::unordered_map<std::type_index, Ref<Component>> _byType;
  std::unordered_map<std::string, Named> _byName;
};

template <class T>
class Template {
 public:
  Template() = default;
  Template(T& original) : _original(original) {}
  // What is copied: the given original, or the one built from T's fields.
  T& Original() const {
    if (!_original) _original = World::Current().Get<Templates>().Of<T>();
    return *_original;
  }

 private:
  mutable Ref<T> _original;
};
template <class T>
struct ValueTypeFor<Template<T>> {
  static constexpr PlainValueType<Template<T>, ValueKind::Template> TYPE{};
};

// Copies an object with all below it. Where the copy is active, its hooks have run when this returns.
inline SceneObject& Instantiate(SceneObject& original, SceneObject* parent = nullptr) {
  return Copier::Copy(original, parent);
}
// Copies a component's object, and gives the copied component.
template <class T>
  requires std::is_base_of_v<Component, T>
T& Instantiate(T& original, SceneObject* parent = nullptr) {
  const auto& siblings = original.Owner().Components();
  size_t place = 0;
  while (siblings[place].get() != &original) place++;
  return static_cast<T&>(*Copier::Copy(original.Owner(), parent).Components()[place]);
}
template <class T>
T& Instantiate(const Template<T>& original, SceneObject* parent = nullptr) {
  return Instantiate(original.Original(), parent);
}

}  // namespace Engine
