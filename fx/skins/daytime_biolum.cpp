#include "fx/skins/daytime_biolum.h"

#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr const char* STRENGTH = "_MaxEmissive";

// Scenes have the light of their sky.
bool IsDay(const Engine::RenderSettings& scene) {
  constexpr float BRIGHT = 0.38f;
  const Engine::Colour& sky = scene.AmbientSky;
  return (sky.R + sky.G + sky.B) / 3 > BRIGHT;
}

}  // namespace

void DaytimeBiolum::LetGlow(Engine::Material& material, float strength) {
  material.Keywords.insert("EMISSIVE");
  material.SetFloat(STRENGTH, strength);
}

void DaytimeBiolum::OnFirstFrame() {
  if (IsDay(GetWorld().Get<Engine::RenderSettings>())) _renderer->Material().SetFloat(STRENGTH, 0);
}

}  // namespace Zal
