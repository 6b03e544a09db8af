#include "engine/scene/scene_object.h"

#include <algorithm>

#include "engine/scene/scene.h"
#include "engine/scene/world.h"

namespace Engine {

SceneObject::SceneObject(Scene& scene, std::string name)
    : WorldObject(scene.GetWorld()), _name(std::move(name)), _scene(&scene) {}

SceneObject::~SceneObject() = default;

std::string SceneObject::Path() const { return _parent ? _parent->Path() + "/" + _name : _name; }

// --- Activity

void SceneObject::SetActive(bool active) {
  _activeSelf = active;
  UpdateActive();
}

void SceneObject::UpdateActive() {
  std::vector<Component*> changed;
  const auto mark = [&](auto& self, SceneObject& object) -> void {
    const bool parentActive = object._parent ? object._parent->_active : object._scene->_isLive;
    const bool active = parentActive && object._activeSelf && !object._isEnding;
    if (active == object._active) return;
    object._active = active;
    for (const auto& component : object._components) changed.push_back(component.get());
    for (const auto& child : object._children) self(self, *child);
  };
  mark(mark, *this);
  // The hooks may change the hierarchy; what they destroy keeps its memory until the frame ends.
  for (Component* component : changed) component->Create();
  for (Component* component : changed) {
    component->UpdateRunning();
    if (!component->Owner().IsActive()) component->StopRoutines();
  }
}

Component& SceneObject::Attach(const ComponentType& type) {
  std::unique_ptr<Component> made(type.New());
  Component& component = *made;
  component._owner = this;
  component._type = &type;
  _components.push_back(std::move(made));
  component.Create();
  component.UpdateRunning();
  return component;
}

// --- Hierarchy

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const {
  return _parent ? _parent->_children : _scene->_roots;
}

std::unique_ptr<SceneObject> SceneObject::TakeFromSiblings() {
  auto& siblings = Siblings();
  const auto place = siblings.begin() + SiblingIndex();
  std::unique_ptr<SceneObject> taken = std::move(*place);
  siblings.erase(place);
  return taken;
}

std::vector<SceneObject*> SceneObject::Children() const {
  std::vector<SceneObject*> children;
  children.reserve(_children.size());
  for (const auto& child : _children) children.push_back(child.get());
  return children;
}

SceneObject& SceneObject::AddChild(std::string name) {
  SceneObject& child = *_children.emplace_back(std::make_unique<SceneObject>(*_scene, std::move(name)));
  child._parent = this;
  child.Layer = Layer;
  child._active = _active;
  return child;
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
  for (const SceneObject* above = _parent; above; above = above->_parent) {
    if (above == &ancestor) return true;
  }
  return false;
}

void SceneObject::SetParent(SceneObject* parent, KeepPlace keep) {
  if (parent == _parent) return;
  if (parent && (parent == this || parent->IsBelow(*this))) {
    throw InvalidOperation(Path() + " can't move below itself.");
  }
  const Vector3 position = Position(), scale = Scale();
  const Quaternion rotation = Rotation();
  std::unique_ptr<SceneObject> self = TakeFromSiblings();
  _parent = parent;
  if (parent) MoveTo(*parent->_scene);
  Siblings().push_back(std::move(self));
  if (keep == KeepPlace::World) {
    SetPosition(position);
    SetRotation(rotation);
    const Vector3 above = parent ? parent->Scale() : Vector3(1, 1, 1);
    const auto relative = [](float whole, float part) { return part != 0 ? whole / part : whole; };
    LocalScale = {relative(scale.X, above.X), relative(scale.Y, above.Y), relative(scale.Z, above.Z)};
  }
  UpdateActive();
}

void SceneObject::MoveTo(Scene& scene) {
  _scene = &scene;
  for (const auto& child : _children) child->MoveTo(scene);
}

size_t SceneObject::SiblingIndex() const {
  const auto& siblings = Siblings();
  const auto isThis = [this](const auto& sibling) { return sibling.get() == this; };
  return std::find_if(siblings.begin(), siblings.end(), isThis) - siblings.begin();
}

void SceneObject::SetSiblingIndex(size_t index) {
  std::unique_ptr<SceneObject> self = TakeFromSiblings();
  auto& siblings = Siblings();
  siblings.insert(siblings.begin() + std::min(index, siblings.size()), std::move(self));
}

SceneObject* SceneObject::FindChild(std::string_view path) const {
  const size_t slash = path.find('/');
  for (const auto& child : _children) {
    if (child->_name != path.substr(0, slash)) continue;
    if (slash == path.npos) return child.get();
    if (SceneObject* deeper = child->FindChild(path.substr(slash + 1))) return deeper;
  }
  return nullptr;
}

// --- Place

Vector3 SceneObject::ToWorld(Vector3 local) const {
  const Vector3 outside = LocalRotation * (local * LocalScale) + LocalPosition;
  return _parent ? _parent->ToWorld(outside) : outside;
}

Vector3 SceneObject::ToLocal(Vector3 world) const {
  const Vector3 outside = _parent ? _parent->ToLocal(world) : world;
  const Vector3 turned = LocalRotation.Inverse() * (outside - LocalPosition);
  const auto unscaled = [](float value, float scale) { return scale != 0 ? value / scale : 0; };
  return {unscaled(turned.X, LocalScale.X), unscaled(turned.Y, LocalScale.Y),
          unscaled(turned.Z, LocalScale.Z)};
}

Vector3 SceneObject::Position() const { return _parent ? _parent->ToWorld(LocalPosition) : LocalPosition; }
void SceneObject::SetPosition(Vector3 position) {
  LocalPosition = _parent ? _parent->ToLocal(position) : position;
}
Quaternion SceneObject::Rotation() const {
  return _parent ? _parent->Rotation() * LocalRotation : LocalRotation;
}
void SceneObject::SetRotation(Quaternion rotation) {
  LocalRotation = _parent ? _parent->Rotation().Inverse() * rotation : rotation;
}
Vector3 SceneObject::Scale() const { return _parent ? _parent->Scale() * LocalScale : LocalScale; }

}  // namespace Engine
