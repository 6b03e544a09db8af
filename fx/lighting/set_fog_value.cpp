#include "fx/lighting/set_fog_value.h"

#include "core/tween/animate.h"
#include "engine/rendering/render_settings.h"
#include "engine/scene/world.h"

namespace Zal {

void SetFogValue::Show(View view) {
  _change.Stop();
  _change = Start(Change(view == View::Near ? Near : Far));
}

Engine::Routine SetFogValue::Change(Reach to) {
  constexpr float SECONDS = 1.5f;
  auto& settings = GetWorld().Get<Engine::RenderSettings>();
  const Reach from{settings.FogStart, settings.FogEnd, settings.ShadowDistance};
  const std::function<void(float)> show = [&settings, from, to](float progress) {
    settings.FogStart = Engine::Lerp(from.FogStart, to.FogStart, progress);
    settings.FogEnd = Engine::Lerp(from.FogEnd, to.FogEnd, progress);
    settings.ShadowDistance = Engine::Lerp(from.Shadows, to.Shadows, progress);
  };
  co_await Animate(SECONDS, &Easing::SineEaseInOut, show);
}

}  // namespace Zal
