// For what is told only once: it counts as read when its popup is closed. What goes with the game was read by nobody, and comes
// again.
//
//   PopupManager::Instance().Show(PopupIsleNewTickets::POPUP_ID);
//   OnceRead(PopupIsleNewTickets::POPUP_ID, [seen] { Ask(seen).Forget(); });
#pragma once
#include "events/session_events.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

class ReadMark final : public Engine::Component {
 public:
  std::function<void()> Remember;

 private:
  void OnDestroyed() override {
    if (!EventDelegate::IsGameClosing()) Remember();
  }
};

// The popup is open already.
inline void OnceRead(std::string_view popupId, std::function<void()> remember) {
  if (const auto popup = PopupManager::Instance().GetPopupById(popupId))
    popup->Add<ReadMark>().Remember = std::move(remember);
}

}  // namespace Zal
