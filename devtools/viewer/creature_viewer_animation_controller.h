// Plays the motions of the creature that the viewer shows, one by one, each again and again.
#pragma once
#include "devtools/viewer/viewer_events.h"
#include "engine/animation/animator.h"

namespace Zal {

class CreatureViewerAnimationController : public Engine::Component {
 public:
  // What creatures of the kind Battle do here at first.
  static constexpr const char* Default_Battle_Animation = "Idle";

  // Says that none is chosen.
  static constexpr const char* NONE = "Select Animation";

 private:
  enum class Step { Previous = -1, Next = 1 };

  void OnEnabled() override;
  void OnFrame() override;
  void OnDinoLoaded(bool isSuccess, CreatureType type, const ViewerEvents::Object& creature,
                    const std::string& guid);
  void PlayAnimation(Step step);
  void Report(const std::string& name, bool isSuccess);

  Engine::Ref<Engine::Animator> _animator;
  int32_t _currentAnimationIndex = -1;  // none
  std::string _playing;
};

}  // namespace Zal
