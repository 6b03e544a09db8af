#include "ui/battle/parts/aside_for_emotes.h"

#include "engine/interface/rect_transform.h"
#include "events/emote_events.h"

namespace Zal {

void AsideForEmotes::OnCreated() {
  _listeners.Add(EventDelegate::EmoteTrayVisibilityChangedEvent, this, &AsideForEmotes::Move);
}

void AsideForEmotes::Move(bool isTrayOpen) {
  if (isTrayOpen == std::exchange(_isAside, isTrayOpen)) return;
  Engine::RectTransform& place = Engine::RectOf(*this);
  place.SetAnchoredPosition(place.AnchoredPosition() + Way * (isTrayOpen ? 1.0f : -1.0f));
}

}  // namespace Zal
