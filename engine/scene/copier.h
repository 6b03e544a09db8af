// Copies live objects and templates: all objects below, their components, and the fields that the components
// describe. References to what is copied along point into the copy; references to anything else stay as they
// are.
#pragma once
#include <vector>

#include "engine/fields/value_type.h"
#include "engine/scene/forward.h"

namespace Engine {

class Copier {
 public:
  // The copy becomes the parent's last child, or a root of the active scene. Where it is active, its hooks run
  // within the call.
  static SceneObject& Copy(SceneObject& original, SceneObject* parent);

 private:
  void CopyInto(SceneObject& original, SceneObject& copy);
  void CopyFields(Component& original, Component& copy);
  void Finish();

  std::vector<WorldObject*> _copied;
  std::vector<Value> _originalFields;
  std::vector<Value> _fieldsWithReferences;
};

}  // namespace Engine
