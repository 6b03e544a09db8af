#include "features/sanctuaries/scene/sanctuary_land.h"

#include <numbers>

#include "data/framework/running_game.h"
#include "engine/assets/asset_catalogue.h"
#include "engine/math/places.h"
#include "engine/rendering/mesh_builder.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/template.h"
#include "engine/scene/world.h"
#include "fx/effects/vfx_activator.h"
#include "map/drone/drone_land.h"

namespace Zal {

using Engine::AtAngle;
using Engine::Hex;
using Engine::MeshBuilder;
using Engine::Vector3;

namespace {

constexpr float FENCE = 15;
constexpr float CIRCLE = 2 * std::numbers::pi_v<float>;

const DroneLandColours DAY{Hex(0x7FBF5C), Hex(0xA6D873), Hex(0xFFE48A), Hex(0x4E9A4F), Hex(0x7A5638),
                           Hex(0xA9A498), Hex(0x86BE95), Hex(0x5FB2EE), Hex(0xE3F4F6)};
const DroneLandColours NIGHT{Hex(0x2F5A5C), Hex(0x3D7468), Hex(0xA9C4F2), Hex(0x1F4A4A), Hex(0x3A3440),
                             Hex(0x55607A), Hex(0x2C4A66), Hex(0x16264A), Hex(0x2E4A6E)};

void AddFence(MeshBuilder& builder) {
  constexpr int POSTS = 42;
  for (int i = 0; i < POSTS; i++) {
    const Vector3 foot = AtAngle(CIRCLE * float(i) / POSTS, FENCE),
                  next = AtAngle(CIRCLE * float(i + 1) / POSTS, FENCE);
    builder.AddCone(foot, foot + Vector3(0, 1.3f, 0), 0.14f, {Hex(0xE9CFA0), Hex(0xA87B4C)}, 5);
    for (const float height : {0.45f, 0.85f})
      builder.AddCone(foot + Vector3(0, height, 0), next + Vector3(0, height, 0), 0.06f, Hex(0xC7995F), 4);
  }
}

void AddPond(MeshBuilder& builder) {
  builder.AddDisc({0, 0.03f, 0}, 2.5f, Hex(0x8AD4EE), Hex(0x4FA3CF), 26);
  for (int i = 0; i < 9; i++)
    builder.AddBall(AtAngle(CIRCLE * float(i) / 9, 2.6f), {0.4f, 0.22f, 0.35f},
                    {Hex(0xC9CCC4), Hex(0x8A938F)}, 6);
}

// Now and then a fish comes up in the pond.
void AddFish(Engine::SceneObject& enclosure) {
  Engine::World& world = enclosure.GetWorld();
  const auto ripple = world.Get<Engine::Templates>().Find("EffectRipple");
  if (!ripple) return;
  Engine::SceneObject& rings = Engine::Instantiate(*ripple, &enclosure);
  rings.LocalPosition = {0.7f, 0.04f, 0.9f};
  auto& fish = enclosure.Add<VfxActivator>();
  fish.Effect = rings;
  fish.Loudness = {0.1f, 0.25f};
  fish.Sound = Engine::New<RandomizedAudioEvent>();
  fish.Sound->Clips = {world.Get<Engine::AssetCatalogue>().Make<Engine::AudioClip>("Sfx_Sanctuary_Plop")};
  fish.Sound->Pitch = {0.8f, 1.3f};
}

void AddRocks(MeshBuilder& builder) {
  builder.AddBall({0, 0.4f, 0}, {1.9f, 1.5f, 1.5f}, {Hex(0xC2B8A6), Hex(0x877C6C)}, 9);
  builder.AddBall({1.6f, 0.2f, 0.9f}, {1, 0.8f, 0.9f}, {Hex(0xB3AA99), Hex(0x7D7365)}, 8);
  builder.AddBall({-1.5f, 0.2f, -0.7f}, {0.9f, 0.7f, 1}, {Hex(0xCBC2B0), Hex(0x8F8474)}, 8);
}

// Low and broad: what is higher lies above the picture.
void AddOldTree(MeshBuilder& builder) {
  const Engine::Skin bark{Hex(0xA77A50), Hex(0x6E4C30)}, leaves{Hex(0xB4E07A), Hex(0x55A04E)};
  builder.AddCone({}, {0.2f, 2.6f, 0}, 0.6f, bark, 8);
  for (int i = 0; i < 5; i++) {
    const float angle = CIRCLE * float(i) / 5;
    builder.AddCone({0, 0.35f, 0}, AtAngle(angle + 0.5f, 1.1f), 0.22f, bark, 5);  // a root
    builder.AddBall(AtAngle(angle, 1) + Vector3(0, 1.8f + 0.2f * float(i % 2), 0), {1.05f, 0.6f, 1.05f},
                    leaves, 9);
  }
  builder.AddBall({0.1f, 2.2f, 0}, {1.1f, 0.5f, 1.1f}, leaves, 9);
}

}  // namespace

SanctuaryLight LightOfNow() {
  const DayMoment moment = RunningGame::Current().CurrentDayMoment();
  return moment == DayMoment::Dusk || moment == DayMoment::Night ? SanctuaryLight::Night
                                                                 : SanctuaryLight::Day;
}

void AddSanctuaryLand(Engine::SceneObject& scene) {
  const DroneLandColours& colours = LightOfNow() == SanctuaryLight::Night ? NIGHT : DAY;
  auto& settings = scene.GetWorld().Get<Engine::RenderSettings>();
  settings.HasFog = true;
  settings.FogColour = colours.Haze;
  settings.AmbientSky = colours.Sky;
  settings.FogStart = 50;
  settings.FogEnd = 300;
  for (const auto& part : MakeDroneLand(colours))
    scene.AddChild(part->Name).Add<Engine::MeshRenderer>().Mesh = part;
}

void AddEnclosureLand(Engine::SceneObject& enclosure, int32_t enclosureIndex) {
  MeshBuilder builder;
  AddFence(builder);
  constexpr void (*MIDDLES[])(MeshBuilder&) = {&AddPond, &AddRocks, &AddOldTree};
  const auto middle = MIDDLES[static_cast<size_t>(enclosureIndex) % std::size(MIDDLES)];
  middle(builder);
  if (middle == &AddPond) AddFish(enclosure);
  auto& land = enclosure.AddChild("Land").Add<Engine::MeshRenderer>();
  land.Mesh = builder.Build("Enclosure");
  if (LightOfNow() == SanctuaryLight::Night)
    land.Material().SetColour(Engine::Material::MAIN_COLOUR, Hex(0x8C9DC4));
}

}  // namespace Zal
