// Says why the player can't enter a lobby.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupCannotAccessLobby : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCannotAccessLobby";
  static constexpr Key<std::string> TITLE_KEY = "Title", BODY_KEY = "Body";  // localisation keys

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _popupTitle, _popupBody;
  Ref<Button> _continueButton;
};

}  // namespace Zal
