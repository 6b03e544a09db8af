#include "creatures/cards/icon_fusion_vfx_sequence.h"

#include <cmath>

#include "core/params/parameters.h"
#include "core/tween/animate.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/creature_upgrade_events.h"
#include "session/player/player_save.h"

namespace Zal {

void IconFusionVfxSequence::OnEnabled() {
  _fusionTimes = 1;
  _listeners.Add(EventDelegate::StartIconDrainEvent, this, &IconFusionVfxSequence::Drain);
  _listeners.Add(EventDelegate::StartRefillIconEvent, [this](const Engine::Ptr<Parameters>& parameters) {
    Refill(parameters->getParam(WHEN_REFILLED));
  });
  _listeners.Add(EventDelegate::MaxFusionTimesChangedEvent, [this](int64_t times) { _fusionTimes = times; });
}

int64_t IconFusionVfxSequence::RequiredDna() const {
  return _recipe ? _recipe->GetDnaCostToUseCreatureInFusion(*_data) * _fusionTimes : 0;
}

int64_t IconFusionVfxSequence::PresentDna() const {
  const Engine::Ptr<Creature> creature = _data ? PlayerSave::Instance().GetOwnedCreature(*_data) : nullptr;
  return creature ? creature->Dna : 0;
}

void IconFusionVfxSequence::Drain() {
  _requiredDna = RequiredDna();
  Start(Glitch());
  // The fusion is paid already.
  Start(Count(static_cast<float>(PresentDna() + _requiredDna), static_cast<float>(PresentDna()), nullptr));
}

void IconFusionVfxSequence::Refill(std::function<void()> endRefillCallback) {
  _requiredDna = RequiredDna();
  const auto present = static_cast<float>(PresentDna());
  Start(Count(present, present, std::move(endRefillCallback)));
}

Engine::Routine IconFusionVfxSequence::Count(float from, float to, std::function<void()> whenDone) {
  const std::function<void(float)> show = [=, this](float progress) {
    const float dna = from + (to - from) * progress;
    DnaSlider& bar = _card->ExpBar->Slider();
    bar.SetDnaRatio(static_cast<int64_t>(dna), _requiredDna);
    // The bar empties, and fills again with what is left.
    bar.SetDnaSliderValue(from > to          ? 1 - progress
                          : _requiredDna > 0 ? progress * dna / float(_requiredDna)
                                             : progress);
  };
  co_await Animate(1, Easing::Linear, show);
  if (whenDone) whenDone();
}

// The card trembles.
Engine::Routine IconFusionVfxSequence::Glitch() {
  const std::function<void(float)> show = [this](float progress) {
    constexpr float DEGREES = 4, TURNS = 50;
    const float angle = DEGREES * (1 - progress) * std::sin(progress * TURNS);
    Owner().LocalRotation = Engine::Quaternion::FromEuler(0, 0, angle);
  };
  co_await Animate(1, Easing::Linear, show);
}

}  // namespace Zal
