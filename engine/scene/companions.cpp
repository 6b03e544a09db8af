#include "engine/scene/companions.h"

#include "engine/scene/component.h"

namespace Engine {

namespace {

class MissingCompanions : public Fields {
 public:
  explicit MissingCompanions(const Component& component) : _component(component) {}

 protected:
  void Visit(std::string_view, Value value, const FieldOptions& options) override {
    if (!options.IsOnSameObject || value.Type.Kind != ValueKind::SceneReference) return;
    if (!value.TypeAs<SceneReferenceType>().Get(value.Address)) FindCompanion(_component, value);
  }

 private:
  const Component& _component;
};

}  // namespace

bool FindCompanion(const Component& component, Value reference) {
  const auto& type = reference.TypeAs<SceneReferenceType>();
  for (const auto& sibling : component.Owner().Components()) {
    if (sibling.get() != &component && type.Set(reference.Address, sibling.get())) return true;
  }
  return false;
}

void FindCompanions(Component& component) {
  MissingCompanions missing(component);
  component.Describe(missing);
}

}  // namespace Engine
