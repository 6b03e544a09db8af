#include "engine/scene/template.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/scene/companions.h"

namespace Engine {

namespace {

// Gives a component what its fields refer to, and what those need in turn.
class BuiltFields : public Fields {
 public:
  BuiltFields(Component& component, std::vector<Component*>& underWay)
      : _component(component), _underWay(underWay) {}

  static void Fill(Component& component, std::vector<Component*>& underWay) {
    underWay.push_back(&component);
    BuiltFields fields(component, underWay);
    component.Describe(fields);
    underWay.pop_back();
    component.ArrangeTemplate();
  }

 protected:
  void Visit(std::string_view name, Value value, const FieldOptions& options) override {
    switch (value.Type.Kind) {
      case ValueKind::SceneReference:
        FillReference(std::string(name), value, options);
        break;
      case ValueKind::Record:
        value.TypeAs<RecordType>().Describe(value.Address, *this);
        break;
      case ValueKind::List: {
        const auto& type = value.TypeAs<ListType>();
        const size_t count = type.Count(value.Address), wanted = std::max(options.ListCount, 0);
        if (count < wanted) type.Append(value.Address, wanted - count);
        for (size_t i = 0; i < type.Count(value.Address); i++) {
          Visit(std::string(name) + " " + std::to_string(i + 1), type.At(value.Address, i), options);
        }
        break;
      }
      default:
        break;
    }
  }

 private:
  void FillReference(const std::string& name, Value value, const FieldOptions& options) {
    const auto& type = value.TypeAs<SceneReferenceType>();
    if (options.IsLeftEmpty || type.Get(value.Address)) return;
    if (options.IsOnSameObject && FindCompanion(_component, value)) return;
    // Parts that refer back to what they are part of end here; so do circles.
    for (Component* whole : _underWay) {
      if (typeid(*whole) == type.Target() && type.Set(value.Address, whole)) return;
    }
    WorldObject* made =
        type.MakeOn(options.IsOnSameObject ? _component.Owner() : _component.Owner().AddChild(name));
    if (made) {
      type.Set(value.Address, made);
      if (auto* component = dynamic_cast<Component*>(made)) Fill(*component, _underWay);
    } else if (options.IsRequired) {
      LogMistake("Engine.Templates", _component.Path() + ": the required reference " + name + " to " +
                                         ReadableTypeName(type.Target().name()) + " is missing.");
    }
  }

  Component& _component;
  std::vector<Component*>& _underWay;
};

}  // namespace

SceneObject& Templates::Make(std::string name, const std::function<void(SceneObject&)>& add) {
  SceneObject& root = _scene.AddRoot(std::move(name));
  add(root);
  for (const Ref<Component>& component : root.GetAllBelow<Component>(Search::All)) {
    std::vector<Component*> underWay;
    BuiltFields::Fill(*component, underWay);
  }
  Built.Raise(root);
  return root;
}

std::vector<std::string> Templates::Names() const {
  std::vector<std::string> names;
  for (const auto& [name, _] : _byName) names.push_back(name);
  std::ranges::sort(names);
  return names;
}

Ref<SceneObject> Templates::Find(const std::string& name) {
  const auto place = _byName.find(name);
  if (place == _byName.end()) return nullptr;
  // Building may define further templates.
  if (!place->second.Built) {
    const Ref<SceneObject> built = Make(name, std::function(place->second.Add));
    _byName[name].Built = built;
  }
  return _byName[name].Built;
}

}  // namespace Engine
