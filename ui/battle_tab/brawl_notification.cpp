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
  PlacePart(*_button, {0, 0, WIDTH, HEIGHT});
  PlacePart(*_timer, {10, 28, WIDTH - 20, 44});
  StyleLabel(*_timer->Text, 32, Engine::TextAlignment::Centre);
}

void BrawlNotification::OnEnabled() {
  _listeners.Add(_button->Clicked, [this] { Tapped.Raise(); });
}

void BrawlNotification::Refresh(bool isBrawlChosen) {
  const auto brawl =
      BrawlEventManager::IsBrawlUnlocked() ? BrawlEventManager::GetEarliestRunningBrawlEvent() : nullptr;
  Owner().SetActive(bool(brawl));
  if (!brawl) return;
  const auto label = _button->Owner().GetBelow<Engine::Text>(Engine::Search::All);
  const bool isTimed = !isBrawlChosen && brawl->Actual.EndIn();
  label->SetText(Localize(isBrawlChosen ? "IDS_ARENA" : "IDS_4V4") +
                 (isTimed ? "\n<size=30>" + Localize("IDS_EVENT_ENDS_IN") + "</size>" : ""));
  label->FontSize = 46;
  Engine::RectOf(*label).SetOffsetMin({22, isBrawlChosen ? 0.0f : 64.0f});  // above the time
  Engine::RectOf(*label).SetOffsetMax({-22, 0});
  _timer->CountDownTo(isBrawlChosen ? nullptr : brawl);  // the arena has no end
}

}  // namespace Zal
