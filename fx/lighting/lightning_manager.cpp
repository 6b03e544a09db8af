#include "fx/lighting/lightning_manager.h"

#include "engine/rendering/camera.h"
#include "engine/scene/random.h"
#include "engine/scene/world.h"

namespace Zal {

using Engine::Vector3;

namespace {

constexpr float BEHIND = 10, TO_THE_SIDE = 3.5f, HEIGHT = 14, BEND = 0.6f;  // metres
constexpr int JAGS = 16;
constexpr double SECONDS_OF_BOLT = 0.14;
constexpr float SECONDS_OF_GLOW = 0.7f;

}  // namespace

void LightningManager::Describe(Engine::Fields& fields) {
  fields("m_RandomTimeMin", _randomTimeMin);
  fields("m_RandomTimeMax", _randomTimeMax);
}

void LightningManager::OnCreated() {
  _lighting = Sibling<SceneLightingController>();
  _light = Owner().AddChild("Bolt").Add<Engine::LineRenderer>();
  _light->Width = 0.12f;
  _light->Material().SetColour(Engine::Material::MAIN_COLOUR, {1, 1, 1, 1});
}

Engine::Routine LightningManager::Storm() {
  auto& random = GetWorld().Get<Engine::Random>();
  while (true) {
    _light->Owner().SetActive(false);
    co_await Engine::Seconds(random.Range(_randomTimeMin, _randomTimeMax));
    Strike();
    co_await Engine::Seconds(SECONDS_OF_BOLT);
    _lighting->RevertLighting(SECONDS_OF_GLOW);
  }
}

void LightningManager::Strike() {
  const auto camera = Engine::Camera::Main(GetWorld());
  if (!camera) return;
  auto& random = GetWorld().Get<Engine::Random>();
  const Vector3 right = camera->Owner().Right();
  Vector3 place = right.Cross({0, 1, 0}) * BEHIND + right * random.Range(-TO_THE_SIDE, TO_THE_SIDE);
  _light->Points = {place};
  for (int i = 1; i <= JAGS; i++) {
    place += right * random.Range(-BEND, BEND) + Vector3(0, HEIGHT / JAGS, 0);
    _light->Points.push_back(place);
  }
  _light->Owner().SetActive(true);

  Engine::RenderSettings flash = _lighting->Initial();
  flash.AmbientIntensity = 1.6f;
  flash.AmbientSky = Lerp(flash.AmbientSky, {0.85f, 0.88f, 1, 1}, 0.6f);
  flash.FogColour = Lerp(flash.FogColour, {0.9f, 0.93f, 1, 1}, 0.6f);
  _lighting->ApplyLightingOnce(flash);
}

}  // namespace Zal
