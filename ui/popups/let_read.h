// For answers that cost the player something for good, such as a game or a child's age that he has mistyped: they wait until
// he can have read the question, and show it. What only mustn't be tapped by accident needs nothing (hurried_taps.h).
#pragma once
#include "engine/interface/button.h"
#include "engine/scene/routine.h"

namespace Zal {

inline Engine::Routine LetReadFirst(Engine::Ref<Engine::Button> answer) {
  answer->SetInteractable(false);
  co_await Engine::UnscaledSeconds(1);
  answer->SetInteractable(true);
}

}  // namespace Zal
