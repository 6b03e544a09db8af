// For answers that come where the player has just tapped: a hurried second tap would give one that he hasn't read.
#pragma once
#include <algorithm>

#include "engine/interface/button.h"
#include "engine/scene/routine.h"
#include "engine/scene/world.h"

namespace Zal {

// For a single one among others. It shows that it waits.
inline Engine::Routine LetReadFirst(Engine::Ref<Engine::Button> answer) {
  answer->SetInteractable(false);
  co_await Engine::UnscaledSeconds(1);
  answer->SetInteractable(true);
}

// Until it is gone, fingers press nothing on its object, nor below it: PopupManager tells the input.
class JustShown final : public Engine::Component {
 public:
  float SecondsLeft = 0;
  float LongestStep = 0;  // however long the screen took to be made

 private:
  void OnFrame() override {
    SecondsLeft -= std::min(GetWorld().Clock.UnscaledDelta(), LongestStep);
    if (SecondsLeft <= 0) GetWorld().Destroy(*this);
  }
};

// For a whole screen, or for a button that may be disabled for other reasons. They look as always meanwhile. Scripted taps on
// a component (tap.h) get through.
inline void IgnoreHurriedTaps(Engine::SceneObject& screen, float seconds = 1) {
  constexpr float FEWEST_FRAMES = 8;
  JustShown& shown = screen.Add<JustShown>();
  shown.SecondsLeft = seconds;
  shown.LongestStep = seconds / FEWEST_FRAMES;
}

}  // namespace Zal
