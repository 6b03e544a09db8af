// Over the store's tab: how long until something can be had there again that costs nothing, and then that it can. A tap
// leads there.
#pragma once
#include "engine/interface/pointer_event.h"
#include "session/time/network_timer.h"
#include "ui/main_menu/tab_timer.h"

namespace Zal {

class FreeItemTimer : public TabTimer, public Engine::ClickHandler {
 public:
  // None when nothing is on its way.
  static std::optional<int64_t> SecondsUntilNext();
  // The tab below turns to the store.
  void OnPointerClick(const Engine::PointerEvent&) override;

 private:
  CallToActionId::IdType Category() const override { return CallToActionId::Store; }
  std::optional<int64_t> SecondsLeft() override;
  void OnEnabled() override;

  std::optional<NetworkTimer> _next;
  double _nextLook = 0;
};

}  // namespace Zal
