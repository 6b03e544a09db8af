#include "engine/scene/copier.h"

#include "engine/scene/world.h"

namespace Engine {

namespace {

class CollectedFields : public Fields {
 public:
  explicit CollectedFields(std::vector<Value>& fields) : _fields(fields) {}

 protected:
  void Visit(std::string_view, Value value, const FieldOptions&) override {
    if (value.Type.Kind == ValueKind::Record) {
      value.TypeAs<RecordType>().Describe(value.Address, *this);
    } else {
      _fields.push_back(value);
    }
  }

 private:
  std::vector<Value>& _fields;
};

bool MayRefer(const ValueType& type) {
  switch (type.Kind) {
    case ValueKind::SceneReference:
    case ValueKind::Record:
      return true;
    case ValueKind::List:
      return MayRefer(static_cast<const ListType&>(type).Element());
    case ValueKind::Dictionary:
      return MayRefer(static_cast<const DictionaryType&>(type).Element());
    case ValueKind::Optional:
      return MayRefer(static_cast<const OptionalType&>(type).Element());
    default:
      return false;
  }
}

// Walks the collected originals in step with the copy's fields.
class CopiedFields : public Fields {
 public:
  CopiedFields(const std::vector<Value>& originals, std::vector<Value>& withReferences)
      : _originals(originals), _withReferences(withReferences) {}

 protected:
  void Visit(std::string_view, Value value, const FieldOptions&) override {
    if (value.Type.Kind == ValueKind::Record) {
      value.TypeAs<RecordType>().Describe(value.Address, *this);
      return;
    }
    value.Type.Copy(_originals.at(_next++).Address, value.Address);
    if (MayRefer(value.Type)) _withReferences.push_back(value);
  }

 private:
  const std::vector<Value>& _originals;
  std::vector<Value>& _withReferences;
  size_t _next = 0;
};

// Points references to copied objects at their copies.
class Redirected : public Fields {
 public:
  explicit Redirected(WorldObject* (*copyOf)(WorldObject*)) : _copyOf(copyOf) {}

  void Redirect(Value value) {
    switch (value.Type.Kind) {
      case ValueKind::SceneReference: {
        const auto& type = value.TypeAs<SceneReferenceType>();
        WorldObject* target = type.Get(value.Address);
        if (WorldObject* copy = target ? _copyOf(target) : nullptr) type.Set(value.Address, copy);
        break;
      }
      case ValueKind::Record:
        value.TypeAs<RecordType>().Describe(value.Address, *this);
        break;
      case ValueKind::List: {
        const auto& type = value.TypeAs<ListType>();
        for (size_t i = 0; i < type.Count(value.Address); i++) Redirect(type.At(value.Address, i));
        break;
      }
      case ValueKind::Dictionary:
        value.TypeAs<DictionaryType>().ForEach(value.Address,
                                               [this](Value, Value element) { Redirect(element); });
        break;
      case ValueKind::Optional:
        if (value.TypeAs<OptionalType>().HasValue(value.Address)) {
          Redirect(value.TypeAs<OptionalType>().Get(value.Address));
        }
        break;
      default:
        break;
    }
  }

 protected:
  void Visit(std::string_view, Value value, const FieldOptions&) override { Redirect(value); }

 private:
  WorldObject* (*_copyOf)(WorldObject*);
};

}  // namespace

SceneObject& Copier::Copy(SceneObject& original, SceneObject* parent) {
  Scene& scene = parent ? parent->GetScene() : original.GetWorld().Scenes.Active();
  auto made = std::make_unique<SceneObject>(scene, original.Name());
  SceneObject& copy = *made;
  copy._parent = parent;
  Copier copier;
  copier.CopyInto(original, copy);
  copier.Finish();
  // Only now: the original may be copied below itself.
  copy.Siblings().push_back(std::move(made));
  copy.UpdateActive();
  return copy;
}

void Copier::CopyInto(SceneObject& original, SceneObject& copy) {
  original._copy = &copy;
  _copied.push_back(&original);
  copy.Tag = original.Tag;
  copy.Layer = original.Layer;
  copy.LocalPosition = original.LocalPosition;
  copy.LocalRotation = original.LocalRotation;
  copy.LocalScale = original.LocalScale;
  copy._activeSelf = original._activeSelf;

  copy._components.reserve(original._components.size());
  for (const auto& component : original._components) {
    Component& attached = copy.Attach(*component->_type);
    attached._enabled = component->_enabled;
    component->_copy = &attached;
    _copied.push_back(component.get());
    CopyFields(*component, attached);
  }
  copy._children.reserve(original._children.size());
  for (const auto& child : original._children) {
    if (child->IsDestroyed()) continue;
    auto made = std::make_unique<SceneObject>(*copy._scene, child->_name);
    made->_parent = &copy;
    CopyInto(*child, *copy._children.emplace_back(std::move(made)));
  }
}

void Copier::CopyFields(Component& original, Component& copy) {
  _originalFields.clear();
  CollectedFields collected(_originalFields);
  original.Describe(collected);
  CopiedFields copied(_originalFields, _fieldsWithReferences);
  copy.Describe(copied);
}

void Copier::Finish() {
  Redirected redirected([](WorldObject* original) { return original->_copy; });
  for (const Value& field : _fieldsWithReferences) redirected.Redirect(field);
  for (WorldObject* original : _copied) original->_copy = nullptr;
}

}  // namespace Engine
