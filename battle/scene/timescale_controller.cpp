#include "battle/scene/timescale_controller.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit.h"
#include "content/audio/audio_manager.h"
#include "core/logging/log_wrapper.h"
#include "core/tween/animate.h"
#include "events/battle_animation_events.h"

namespace Zal {

namespace {

constexpr float FIXED_STEP = 0.02f;  // at the usual pace
constexpr float SLOW_MOTION = 0.3f;
constexpr float SECONDS_TO_CHANGE = 8 / 30.0f;

}  // namespace

void TimescaleController::OnEnabled() {
  using namespace EventDelegate;
  _listeners.Add(UnitAnimationEnter, [this](int32_t unitId, const std::string& animation, int32_t) {
    OnAnimation(unitId, animation, true);
  });
  _listeners.Add(UnitAnimationDone, [this](int32_t unitId, const std::string& animation, int32_t) {
    OnAnimation(unitId, animation, false);
  });
  _listeners.Add(CreatureSfxPlayingEvent,
                 [this](int32_t, int32_t soundId) { _audioEventIds.push_back(soundId); });
  _listeners.Add(CreatureSfxStoppedEvent, [this](int32_t, int32_t soundId) {
    const auto place = std::ranges::find(_audioEventIds, soundId);
    if (!_timescaleInProgress && place != _audioEventIds.end()) _audioEventIds.erase(place);
  });
}

// Nobody leaves a battle in slow motion.
void TimescaleController::OnDisabled() {
  if (_timescaleInProgress) Finish();
}

void TimescaleController::OnAnimation(int32_t unitId, const std::string& animation, bool hasBegun) {
  if (animation != "Death_SlowMo" && animation != "Victory_SlowMo") return;
  const Ref<Unit> boss = MatchController::Instance().GetBossUnit();
  if (!boss || boss->Id != unitId) return;
  if (hasBegun) {
    BeginTimescale(SLOW_MOTION, SECONDS_TO_CHANGE, Easing::SineEaseIn);
  } else {
    EndTimescale(SECONDS_TO_CHANGE, Easing::SineEaseIn);
  }
}

void TimescaleController::BeginTimescale(float target, float seconds, EasingFunction easing) {
  if (_timescaleInProgress) return LogWrapper::LogError("There is already a timescale running!");
  _timescaleInProgress = true;
  ChangeTo(target, seconds, easing);
}

void TimescaleController::EndTimescale(float seconds, EasingFunction easing) { ChangeTo(1, seconds, easing); }

void TimescaleController::ChangeTo(float target, float seconds, EasingFunction easing) {
  _change.Stop();
  const float from = GetWorld().Clock.Scale;
  _change = Start(Animate(seconds, easing, [this, from, target](float progress) {
    Apply(from + (target - from) * progress);
    if (target == 1 && progress == 1) Finish();
  }));
}

void TimescaleController::Apply(float scale) {
  Engine::Clock& clock = GetWorld().Clock;
  clock.Scale = scale;
  clock.FixedDelta = FIXED_STEP * scale;
  for (const int32_t soundId : _audioEventIds) {
    if (AudioManager::IsIdValid(soundId)) AudioManager::AdjustAudioPitch(soundId, scale);
  }
}

void TimescaleController::Finish() {
  Apply(1);
  _timescaleInProgress = false;
  _audioEventIds.clear();
}

}  // namespace Zal
