#include "devtools/viewer/creature_viewer_animation_controller.h"

namespace Zal {

void CreatureViewerAnimationController::OnEnabled() {
  ViewerEvents& events = ViewerEvents::Of(GetWorld());
  _listeners.Add(events.ViewerDinoLoaded, this, &CreatureViewerAnimationController::OnDinoLoaded);
  _listeners.Add(events.RequestPrevAnimation, [this] { PlayAnimation(Step::Previous); });
  _listeners.Add(events.RequestNextAnimation, [this] { PlayAnimation(Step::Next); });
  _listeners.Add(events.PlayCreatureAnimation, [this] {
    if (_animator) _animator->Speed = 1;
  });
  _listeners.Add(events.PauseCreatureAnimation, [this] {
    if (_animator) _animator->Speed = 0;
  });
}

void CreatureViewerAnimationController::Report(const std::string& name, bool isSuccess) {
  ViewerEvents::Of(GetWorld()).ViewerAnimationPlayed.Raise(name, isSuccess);
}

void CreatureViewerAnimationController::OnDinoLoaded(bool isSuccess, CreatureType type,
                                                     const ViewerEvents::Object& creature,
                                                     const std::string&) {
  _animator = isSuccess && creature ? creature->GetBelow<Engine::Animator>() : nullptr;
  _currentAnimationIndex = -1;
  _playing.clear();
  if (_animator && type == CreatureType::Battle) _animator->Play(Default_Battle_Animation);
  Report(NONE, true);
}

// States without a motion are left out.
void CreatureViewerAnimationController::PlayAnimation(Step step) {
  if (!_animator || !_animator->Controller()) return;
  const auto& states = _animator->Controller()->States();
  const auto count = static_cast<int32_t>(states.size());
  int32_t index = _currentAnimationIndex;
  for (int32_t i = 0; i < count; i++) {
    index = (index + static_cast<int32_t>(step) + count) % count;
    const Engine::AnimationState& state = *states[static_cast<size_t>(index)];
    if (!state.Motion) continue;
    _currentAnimationIndex = index;
    _playing = state.Name;
    _animator->Speed = 1;
    _animator->Play(_playing);
    return Report(_playing, true);
  }
  Report(NONE, false);
}

// What is over begins anew, instead of what the game would play next.
void CreatureViewerAnimationController::OnFrame() {
  if (_animator && !_playing.empty() && (!_animator->IsIn(_playing) || _animator->NormalisedTime() >= 1))
    _animator->Play(_playing);
}

}  // namespace Zal
