#include "features/sanctuaries/interface/sanctuary_reward_dna_bar_controller.h"

#include "content/audio/audio_manager.h"
#include "core/tween/animate.h"
#include "events/creature_upgrade_events.h"
#include "events/creature_upgrade_parameters.h"

namespace Zal {

void SanctuaryRewardDnaBarController::OnEnabled() {
  _listeners.Add(EventDelegate::StartLerpUp,
                 [this](const Engine::Ptr<Parameters>& parameters) { GoUp(*parameters); });
}

void SanctuaryRewardDnaBarController::Init(const Engine::Ptr<Creature>& creature) {
  _filling.Stop();
  _creature = creature;
  Owner().SetActive(bool(creature));
  if (creature) _controller->Refresh(*creature);
}

void SanctuaryRewardDnaBarController::GoUp(const Parameters& parameters) {
  if (!_creature) return;
  _filling.Stop();
  _isFull = false;
  _controller->ResetAnimation();
  AudioManager::Instance().PlayPointIncreaseSound();
  _filling =
      Start(Fill(parameters.getParam(DnaBarParameters::START), parameters.getParam(DnaBarParameters::END),
                 parameters.getParam(DnaBarParameters::MAX)));
}

Engine::Routine SanctuaryRewardDnaBarController::Fill(int32_t start, int32_t end, int32_t max) {
  const std::function<void(float)> show = [=, this](float progress) {
    ShowAmount(start + static_cast<int32_t>(float(end - start) * progress), max);
  };
  co_await Animate(1, Easing::QuadEaseOut, show);
  _controller->Refresh(*_creature);
}

void SanctuaryRewardDnaBarController::ShowAmount(int32_t dna, int32_t max) {
  if (dna >= max && !std::exchange(_isFull, true)) _controller->Refresh(*_creature);
  _controller->SetExpRatio(dna);
}

}  // namespace Zal
