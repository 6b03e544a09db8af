#include "battle/scene/battle_lighting.h"

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "events/battle_animation_events.h"

namespace Zal {

namespace {

bool IsOfBoss(int32_t unitId) {
  const MatchController& match = MatchController::Instance();
  return match.IsInRaidWithBoss() && match.GetBossUnit()->Id == unitId;
}

// He lies, or stands there, in the light again.
bool IsAlone(const std::string& animation) {
  return animation == "NextRound" || animation.starts_with("Death_SlowMo") ||
         animation.starts_with("Victory_SlowMo");
}

}  // namespace

void BattleLighting::OnEnabled() {
  // Lightning changes the same light: only one of them may know how it was before.
  const auto storm = GetWorld().Find<SceneLightingController>();
  _lighting = storm ? storm : Engine::Ref(Sibling<SceneLightingController>());
  using namespace EventDelegate;
  _listeners.Add(UnitAnimationEnter, [this](int32_t unitId, const std::string& animation, int32_t) {
    if (IsAlone(animation) && IsOfBoss(unitId)) Darken();
  });
  _listeners.Add(UnitAnimationDone, [this](int32_t unitId, const std::string& animation, int32_t) {
    if (IsAlone(animation) && IsOfBoss(unitId)) _lighting->RevertLighting(0.6f);
  });
}

void BattleLighting::Darken() {
  constexpr Engine::Colour DUSK{0.12f, 0.08f, 0.2f, 1};
  Engine::RenderSettings dark = _lighting->Initial();
  dark.AmbientIntensity = 0.45f;
  dark.AmbientSky = Lerp(dark.AmbientSky, DUSK, 0.75f);
  dark.FogColour = Lerp(dark.FogColour, DUSK, 0.75f);
  _lighting->ApplyLightingOvertime(dark, 0.35f);
}

}  // namespace Zal
