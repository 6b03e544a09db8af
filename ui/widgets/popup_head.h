// The head of a popup that fills the screen: title and close button stand at the same place in all that use this.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

// Distances from the screen's upper edge, and the size of the buttons beside the title.
inline constexpr float HEAD_TOP = 40, HEAD_BUTTON = 84, HEAD_BOTTOM = HEAD_TOP + HEAD_BUTTON;

// The title leaves so much room on both sides, for the close button and for what else stands beside it.
void PlaceHead(const Engine::Component& title, const Engine::Component& closeButton,
               float room = HEAD_BUTTON);

}  // namespace Zal
