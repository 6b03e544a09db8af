#include "creatures/sheet/lab/lab_creature_animator.h"

#include "core/logging/log_wrapper.h"
#include "events/audio_events.h"

namespace Zal {

void LabCreatureAnimator::OnCreated() {
  for (const auto& animator : Owner().GetAllBelow<Engine::Animator>(Engine::Search::All)) {
    const std::string& tag = animator->Owner().Tag;
    if (tag == "Dino") _skeletalAnimator = animator;
    if (tag == "Flocks") _flockAnimators.push_back(animator);
  }
  if (!_skeletalAnimator) {
    LogWrapper::LogError("No animators found. Lab Creature Prefab structure may be broken.");
  }
}

void LabCreatureAnimator::OnFrame() {
  if (!_skeletalAnimator || _skeletalAnimator->CurrentState() == _heardState) return;
  _heardState = _skeletalAnimator->CurrentState();
  if (_heardState == "Idle") EventDelegate::FirePlayCreatureIdleSound();
  if (_heardState == "Interaction") EventDelegate::FirePlayCreatureInteractSound();
  if (_heardState == "LevelUp") EventDelegate::FirePlayCreatureEvolveSound();
}

void LabCreatureAnimator::SetTriggers(std::initializer_list<const char*> names) {
  if (!_skeletalAnimator) LogWrapper::LogWarning("Trying to SetTrigger against NULL SkeletalAnimator.");
  for (const char* name : names) {
    if (_skeletalAnimator) _skeletalAnimator->SetTrigger(name);
    for (const auto& animator : _flockAnimators) animator->SetTrigger(name);
  }
}

void LabCreatureAnimator::TapInterationTrigger() {
  const bool isIdle = _skeletalAnimator && _skeletalAnimator->CurrentState() == "Idle";
  if (!isIdle) return;
  SetTriggers({_nextIsInteractionAnim ? "Interaction" : "LevelUp"});
  _nextIsInteractionAnim = !_nextIsInteractionAnim;
}

}  // namespace Zal
