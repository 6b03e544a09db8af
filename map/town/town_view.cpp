#include "map/town/town_view.h"

#include "creatures/figure/figure.h"
#include "data/manager/data_manager.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"
#include "map/town/wanderer.h"

namespace Zal {

using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Quaternion;
using Engine::SceneObject;
using Engine::Vector3;

namespace {

constexpr float SIGHT = 620;            // metres
constexpr float LARGER_THAN_LIFE = 22;  // else nobody would see creatures among houses
constexpr int MOST_CREATURES = 9;

Vector3 Around(float angle, float distance) {
  return {std::sin(angle) * distance, 0, std::cos(angle) * distance};
}

void AddShadow(MeshBuilder& builder, float radius) {
  builder.AddDisc({0, 0.04f * radius, 0}, radius, Hex(0x10202C, 0.5f), Hex(0x10202C, 0));
}

}  // namespace

SceneObject& TownView::AddModel(const char* name, Engine::Ptr<Engine::Mesh> mesh, Vector3 place) {
  SceneObject& object = Owner().AddChild(name);
  object.Add<Engine::MeshRenderer>().Mesh = std::move(mesh);
  object.LocalPosition = place;
  return object;
}

void TownView::OnCreated() {
  const TownColours& colours = TownColours::DAY;
  Engine::RenderSettings& settings = GetWorld().Get<Engine::RenderSettings>();
  settings.HasFog = true;
  settings.FogColour = colours.Haze, settings.AmbientSky = colours.Sky;
  settings.FogStart = SIGHT * 0.4f, settings.FogEnd = SIGHT;
  for (const auto& block : MakeTown(_place, SIGHT, colours)) AddModel("Block", block, {});
  AddCamera();
  AddPlayer();
  AddCreatures();
  AddDrops();
}

void TownView::AddCamera() {
  SceneObject& eye = Owner().AddChild("Camera");
  eye.Tag = Engine::Camera::MAIN_TAG;
  eye.Add<Engine::Camera>().FieldOfView = 58;
  eye.LocalPosition = {0, 190, -185};
  eye.LocalRotation = Quaternion::FromEuler(38, 0, 0);
}

void TownView::AddPlayer() {
  MeshBuilder builder;
  builder.AddDisc({0, 1, 0}, 70, Hex(0x5FD0FF, 0.05f), Hex(0x5FD0FF, 0.38f), 48);
  AddShadow(builder, 8);
  builder.AddTube(
      {{{0, 0.5f, 0}, 1.6f, 1.6f}, {{0, 4, 0}, 2.6f, 2}, {{0, 9, 0}, 3, 2.2f}, {{0, 11, 0}, 1.2f, 1.2f}},
      {Hex(0xFF9F45), Hex(0xE56B2C)});
  builder.AddBall({0, 13.2f, 0}, {2.6f, 2.8f, 2.6f}, Hex(0xF6CFA8));
  builder.AddBall({0, 14.6f, 0}, {3.4f, 1.3f, 3.4f}, Hex(0x2D5C8F));
  AddModel("Player", builder.Build("Player"), {});
}

void TownView::AddCreatures() {
  int count = 0;
  for (const auto& [guid, species] : DataManager::Instance().Data.CreatureStaticData.Dictionary()) {
    if (!species->EnabledInGeo || count == MOST_CREATURES) continue;
    const float angle = -0.62f + 1.24f * std::fmod(count * 0.618f + 0.2f, 1.0f),
                distance = 62 + 33 * float(count);
    SceneObject& creature = Owner().AddChild("Creature");
    creature.LocalPosition = Around(angle, distance);
    creature.LocalScale = Vector3(1, 1, 1) * LARGER_THAN_LIFE;
    AddFigure(creature, *species);
    MeshBuilder shadow;
    AddShadow(shadow, 0.85f);
    creature.AddChild("Shadow").Add<Engine::MeshRenderer>().Mesh = shadow.Build("Shadow");
    creature.Add<Wanderer>().Turn = float(count) * 137;
    count++;
  }
}

void TownView::AddDrops() {
  MeshBuilder builder;
  builder.AddTube({{{0, 0, 0}, 0.7f, 0.7f}, {{0, 13, 0}, 0.7f, 0.7f}}, Hex(0xFFFFFF), 8);
  builder.AddTube({{{0, 13, 0}, 0.5f, 0.5f}, {{0, 18, 0}, 6, 6}, {{0, 23, 0}, 0.5f, 0.5f}},
                  {Hex(0xFFD24D), Hex(0xF08B2B)}, 4);
  const Engine::Ptr<Engine::Mesh> drop = builder.Build("Drop");
  for (const float angle : {-0.5f, 0.3f, 0.75f}) {
    _drops.push_back(AddModel("Drop", drop, Around(angle, 120 + 60 * std::abs(angle))));
  }
}

// Drops turn.
void TownView::OnFrame() {
  const auto time = static_cast<float>(GetWorld().Clock.Time());
  for (const auto& drop : _drops) drop->LocalRotation = Quaternion::FromEuler(0, time * 40, 0);
}

}  // namespace Zal
