// On a popup that can be used whatever else takes the player's attention, as a tutorial does that goes on meanwhile.
#pragma once
#include "engine/interface/canvas_group.h"

namespace Zal {

class AlwaysUsable final : public Engine::Component {
  void OnFrame() override {
    auto& group = Sibling<Engine::CanvasGroup>();
    if (!group.IsInteractable()) group.SetInteractable(true);
  }
};

}  // namespace Zal
