#include "ui/widgets/popup_head.h"

#include "ui/widgets/card_parts.h"

namespace Zal {

void PlaceHead(const Engine::Component& title, const Engine::Component& closeButton, float room) {
  constexpr float WIDTH = 1080, MARGIN = 44;
  PlaceFromTop(title, MARGIN + room, HEAD_TOP, {WIDTH - 2 * (MARGIN + room), HEAD_BUTTON});
  PlaceFromTop(closeButton, WIDTH - MARGIN - HEAD_BUTTON, HEAD_TOP, {HEAD_BUTTON, HEAD_BUTTON});
}

}  // namespace Zal
