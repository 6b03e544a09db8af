// For a question whose button stands where the player has just tapped: a hurried second tap would answer what he hasn't read.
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
