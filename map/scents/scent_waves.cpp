#include "map/scents/scent_waves.h"

#include <cmath>

#include "engine/rendering/mesh_builder.h"
#include "engine/scene/world.h"
#include "map/world/location_manager.h"
#include "map/world/spawns/spawn_light.h"

namespace Zal {

namespace {

constexpr int WAVES = 3;
constexpr float REACH = 48, CIRCLE = 14;  // metres
constexpr float SECONDS = 4.5f;           // that a wave takes

}  // namespace

void ScentWaves::Show(const PheromoneData& scent) {
  const bool hasColour = scent.Color.R + scent.Color.G + scent.Color.B > 0;
  const Engine::Colour colour = hasColour ? scent.Color : SpawnLight::SCENT;
  AddRing(colour.WithAlpha(0.1f), colour.WithAlpha(0.6f)).Owner().LocalScale = {CIRCLE, 1, CIRCLE};
  for (int i = 0; i < WAVES; i++) _waves.emplace_back(AddRing(colour.WithAlpha(0), colour.WithAlpha(0.55f)));
  OnFrame();
}

Engine::MeshRenderer& ScentWaves::AddRing(const Engine::Colour& inside, const Engine::Colour& rim) {
  Engine::MeshBuilder builder;
  builder.AddDisc({0, 1.2f, 0}, 1, inside, rim, 48);
  auto& ring = Owner().AddChild("Ring").Add<Engine::MeshRenderer>();
  ring.Mesh = builder.Build("Scent");
  ring.Shadows = Engine::ShadowCasting::Off;
  return ring;
}

void ScentWaves::OnFrame() {
  Owner().SetPosition(LocationManager::Instance().CurrentPlayerVectPosition());
  const auto time = static_cast<float>(GetWorld().Clock.Time()) / SECONDS;
  for (size_t i = 0; i < _waves.size(); i++) {
    const float turn = time + float(i) / WAVES, way = turn - std::floor(turn);
    _waves[i]->Owner().LocalScale = {CIRCLE + (REACH - CIRCLE) * way, 1, CIRCLE + (REACH - CIRCLE) * way};
    _waves[i]->Material().SetColour(Engine::Material::MAIN_COLOUR, Engine::Colour().WithAlpha(1 - way));
  }
}

}  // namespace Zal
