#include <gtest/gtest.h>

#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "fx/creatures/body_effects.h"
#include "fx/creatures/creature_lod.h"
#include "fx/creatures/creature_material_manager.h"

namespace Zal {
namespace {

using Engine::Material;
using Engine::New;
using Engine::Ptr;
using Engine::SceneObject;

class CreatureEffectsTest : public testing::Test {
 protected:
  Engine::Renderer& AddBody(const Ptr<Material>& material) {
    auto& body = _creature.AddChild("Mesh").Add<Engine::SkinnedRenderer>();
    body.SharedMaterials = {material};
    return body;
  }
  Engine::World _world;
  SceneObject& _creature = _world.AddObject("Creature");
};

TEST_F(CreatureEffectsTest, LayersFollowTheFurAndKeepTheirOrder) {
  const auto fur = New<Material>("fur", "#Orvex/FENRIX/Creature Fur/Creature Fur [5 Shells] [Multi Light]");
  fur->SetVector("_FurDirection", {2, 4, 6, 0});
  fur->SetFloat("_FurMaxLength", 0.5f);
  Engine::Renderer& body = AddBody(fur);
  const auto armour = New<Material>("armour", "#Orvex/Specific/BattleArmorShader");
  const auto glow = New<Material>("glow", "Other");
  CreatureMaterialManager& layers = CreatureMaterialManager::Of(body);
  layers.AddDynamicMaterial(armour);
  layers.AddDynamicMaterial(glow);
  layers.AddDynamicMaterial(armour);
  EXPECT_EQ(body.SharedMaterials, (std::vector<Ptr<Material>>{fur, armour, glow}));
  EXPECT_EQ(armour->GetVector("_OffsetDirection").Y, 2);
  EXPECT_FLOAT_EQ(armour->GetFloat("_OffsetStrength"), 0.6f);
  EXPECT_FALSE(glow->Has("_OffsetStrength"));
  layers.RemoveDynamicMaterial(armour);
  layers.RemoveDynamicMaterial(fur);
  EXPECT_EQ(body.SharedMaterials, (std::vector<Ptr<Material>>{fur, glow}));
}

TEST_F(CreatureEffectsTest, TheMeshIsLighterFarAway) {
  SceneObject& eye = _world.AddObject("PlayerCamera");
  eye.Add<Engine::Camera>();
  auto& body = static_cast<Engine::SkinnedRenderer&>(AddBody(New<Material>("skin")));
  SceneObject& ownBones = _creature.AddChild("Bones");
  SceneObject& head = ownBones.AddChild("Head");
  const auto addHolder = [&](const char* name) -> Engine::SkinnedRenderer& {
    SceneObject& holder = _creature.AddChild(name);
    auto& renderer = holder.Add<Engine::SkinnedRenderer>();
    renderer.Mesh = New<Engine::Mesh>(name);
    renderer.Bones = {holder.AddChild("Head"), holder.AddChild("Wing")};
    return renderer;
  };
  auto& lod = _creature.Add<CreatureLOD>();
  lod.SetParts(body, addHolder("Detailed"), addHolder("Light"), ownBones);
  _world.Step(2, 0.1f);
  ASSERT_TRUE(lod.CanUpdate());
  eye.LocalPosition = {0, 0, 91};
  _world.Step();
  ASSERT_TRUE(body.Mesh);
  EXPECT_EQ(body.Mesh->Name, "Light");
  ASSERT_EQ(body.Bones.size(), 2u);
  EXPECT_EQ(body.Bones[0].Get(), &head);
  EXPECT_FALSE(body.Bones[1]) << "the creature has no such bone";
  eye.LocalPosition = {0, 0, 90};
  _world.Step();
  EXPECT_EQ(body.Mesh->Name, "Detailed");
}

}  // namespace
}  // namespace Zal
