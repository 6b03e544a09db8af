#include "ui/battle_tab/brawl_notification.h"

#include "core/util/localize.h"
#include "features/live_events/brawl_event_manager.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

void BrawlNotification::Describe(Engine::Fields& fields) {
  fields("_button", _button);
  fields("_timer", _timer);
}

void BrawlNotification::ArrangeTemplate() {
  constexpr float TIME = 72;
  PlacePart(*_button, {0, TIME, WIDTH, HEIGHT - TIME});
  PlacePart(*_timer, {0, 0, WIDTH, TIME});
  StyleLabel(*_timer->Text, 26, Engine::TextAlignment::Centre);
  _timer->Text->Wraps = true;
  _timer->SetPreTextLocId("IDS_EVENT_ENDS_IN");
}

void BrawlNotification::OnEnabled() {
  SetLabel(*_button, Localize("IDS_4V4"));
  _listeners.Add(_button->Clicked, [this] { Tapped.Raise(); });
}

void BrawlNotification::Refresh(bool isBrawlChosen) {
  const auto brawl =
      BrawlEventManager::IsBrawlUnlocked() ? BrawlEventManager::GetEarliestRunningBrawlEvent() : nullptr;
  Owner().SetActive(bool(brawl));
  if (!brawl) return;
  _button->SetInteractable(!isBrawlChosen);
  _timer->CountDownTo(brawl);
}

}  // namespace Zal
