// Tells that a new day has brought free tickets: how many the player has on each isle now, and when the next ones come.
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupIsleNewTickets : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupIsleNewTickets";

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void Refresh();

  Ref<Text> _title, _message;
  Ref<Timer> _timerText;
  Ref<Button> _closeButton;
};

}  // namespace Zal
