// Warns players who move too fast to play safely. It goes with the map, and the membership's offer makes room for it.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupSpeedWarning : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupSpeedWarning";
  static constexpr Key<Callback<>> callbackId = "callback";  // the player is a passenger

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnFrame() override;

 private:
  void Ok();

  Ref<Text> _message;
  Ref<Button> _passengerButton;
  Action _answer;
};

}  // namespace Zal
