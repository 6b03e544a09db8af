// The mascot tells a new player about his name. A tap shows the rest of what it says, and the next one closes the popup.
// Nothing opens it yet, and the game's data have no such dialog.
#pragma once
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"

namespace Zal {

class PopupTutorialGamerIdDialog : public PopupTutorialDialog {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTutorialGamerIdDialog";

 protected:
  // There are none: it always says the same.
  void SetPopupParameters(const Parameters& parameters) override;
};

}  // namespace Zal
