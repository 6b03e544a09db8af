#include <gtest/gtest.h>

#include "content/bundles/asset_bundle_manager.h"
#include "core/setup/setup.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/assets/bundles.h"
#include "engine/files/directories.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "engine/tasks/repeat_until.h"
#include "fx/creatures/body_effects.h"
#include "fx/creatures/creature_material_manager.h"
#include "fx/skins/creature_lod.h"
#include "fx/skins/creature_shaders.h"
#include "fx/skins/daytime_biolum.h"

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
  // As the game has them.
  void LoadLooksOfAllCreatures() {
    const DataManagerRequiredData delivered(
        MakeAuthoredUnits(DataFiles(_world.Get<Engine::Directories>().Package)));
    DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
    Setup::RunAll(_world);
    _world.Get<Engine::Bundles>().MakesMissingFiles = true;
    bool isLoaded = false;
    _world.AddObject("Bundles").Add<AssetBundleManager>().LoadBundleAsync(
        "global", [&isLoaded](bool, const std::string&) { isLoaded = true; });
    ASSERT_TRUE(Engine::RepeatUntil([&] { return isLoaded; }, [this] { _world.Step(); }));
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

TEST_F(CreatureEffectsTest, FurIsThinnerFarAway) {
  LoadLooksOfAllCreatures();
  auto& skin = static_cast<Engine::SkinnedRenderer&>(AddBody(New<Material>("fur")));
  SceneObject& eye = _world.AddObject("Eye");
  eye.Tag = Engine::Camera::MAIN_TAG;
  eye.Add<Engine::Camera>();
  _creature.Add<CreatureFurLOD>().SetSkin(skin);
  const std::pair<float, size_t> levels[] = {{50, 0}, {51, 1}, {101, 2}, {100, 1}};
  for (const auto& [distance, level] : levels) {
    eye.LocalPosition = {0, 0, distance};
    _world.Step(2, 0.1f);
    EXPECT_EQ(skin.SharedMaterials.front()->Shader, CreatureShaders::FUR[level]) << distance;
  }
}

TEST_F(CreatureEffectsTest, ACloakStaysBelowOtherLayersAndBringsNobodyBackWhoIsGone) {
  LoadLooksOfAllCreatures();
  Engine::Renderer& body = AddBody(New<Material>("skin"));
  const auto armour = New<Material>("armour");
  CreatureMaterialManager& layers = CreatureMaterialManager::Of(body);
  layers.AddDynamicMaterial(armour);
  UnitVfxAnimationEvents unit;
  unit.Initialize(_creature);
  unit.OnTriggerCamouflage(true);
  layers.RemoveDynamicMaterial(armour);
  ASSERT_EQ(body.SharedMaterials.size(), 1u);
  EXPECT_EQ(body.SharedMaterials.front()->Name, "CreatureCloak");
  body.Material().SetFloat("_Dissolve", 1);
  unit.OnTriggerCamouflage(false);
  EXPECT_EQ(body.SharedMaterials.front()->Name, "skin");
  EXPECT_EQ(body.Material().GetFloat("_Dissolve"), 1);
}

TEST_F(CreatureEffectsTest, WhatGlowsInTheDarkDoesNotByDay) {
  for (const bool isDay : {false, true}) {
    _world.Get<Engine::RenderSettings>().AmbientSky =
        isDay ? Engine::Colour{0.3f, 0.65f, 0.9f, 1} : Engine::Colour{0.05f, 0.08f, 0.25f, 1};
    Engine::Renderer& body = AddBody(New<Material>("skin"));
    DaytimeBiolum::LetGlow(body.Material(), 0.5f);
    body.Owner().Add<DaytimeBiolum>();
    _world.Step();
    EXPECT_EQ(body.Material().GetFloat("_MaxEmissive"), isDay ? 0 : 0.5f);
  }
}

}  // namespace
}  // namespace Zal
