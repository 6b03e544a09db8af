// Pass on what an animation does: it calls an operation of these, and code elsewhere hears of it. For animations to come:
// nothing but a test uses any.
#pragma once
#include "content/audio/audio_manager.h"
#include "engine/animation/animator.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"

namespace Zal {

class AnimationEventHandler : public Engine::Component {
 public:
  Engine::Event<const std::string&> OnAnimationEventTriggered;
  void OnAnimationEvent(const std::string& eventId) { OnAnimationEventTriggered.Raise(eventId); }
};

class FizzXpCollectEventHandler : public Engine::Component {
 public:
  Engine::Event<> OnXpCollect;
  void XpCollectEventHandler() { OnXpCollect.Raise(); }
};

class PlayerLevelUpAnimEndedHandler : public Engine::Component {
 public:
  Engine::Event<> OnPlayerLevelUpAnimEnded;
  void PlayerLevelUpAnimEndedEventHandler() { OnPlayerLevelUpAnimEnded.Raise(); }
};

// An arrow that is heard when it appears and each time it bounces. The tutorial points with BobbingArrow.
class TutorialArrow : public Engine::Component {
 public:
  Engine::Ptr<AudioEvent> BounceSfx, StartSfx;
  void PlayStartSound() { AudioManager::Instance().PlayAudioEventOneOff(StartSfx); }
  void PlayBounceSound() { AudioManager::Instance().PlayAudioEventOneOff(BounceSfx); }

 private:
  void OnEnabled() override { PlayStartSound(); }
};

// Of a state at whose end the animated object goes: state.With<DisableObjectOnExit>().
class DisableObjectOnExit : public Engine::StateBehaviour {
 public:
  void OnStateExited(Engine::Animator& animator, const Engine::AnimationState&) override {
    animator.Owner().SetActive(false);
  }
};

}  // namespace Zal
