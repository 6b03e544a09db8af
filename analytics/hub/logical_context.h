// What the player is looking at, such as a battle or a creature's sheet. Every event that is reported names all
// contexts whose objects are active, in the order in which they became so:
//
//   LogicalContext::AddTo(*scene.Roots().front(), "CharacterSheet");
#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Zal {

class LogicalContext : public Engine::Component {
 public:
  // Renames the object's context when it has one already.
  static void AddTo(Engine::SceneObject& object, const std::string& name);
  static std::vector<std::string> ActiveNames();

  void Describe(Engine::Fields& fields) override;
  std::string ContextName;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace Zal
