// The town around the player, seen from above his shoulder, with creatures and drops on it.
#pragma once
#include "engine/rendering/mesh.h"
#include "engine/scene/component.h"
#include "map/town/town.h"

namespace Zal {

class TownView : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_place", _place); }

 private:
  void OnCreated() override;
  void OnFrame() override;

  Engine::SceneObject& AddModel(const char* name, Engine::Ptr<Engine::Mesh> mesh, Engine::Vector3 place);
  void AddCamera();
  void AddPlayer();
  void AddCreatures();
  void AddDrops();

  Engine::Vector2 _place{5240, 3170};  // see MakeTown
  std::vector<Engine::Ref<Engine::SceneObject>> _drops;
};

}  // namespace Zal
