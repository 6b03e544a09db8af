// Tells what another name costs, and how often the player can still change it, and sells him the right to do so. From here
// he also changes his picture and his title.
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/price_button.h"

namespace Zal {

class PopupRenameConfirmation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGamerIdRenameConfirmation";

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void ShowChangesLeft();
  Engine::Routine ShowPrice();
  Engine::Routine Buy();
  void Rename();

  Ref<Text> _title, _body;
  Ref<PriceButton> _confirmButton;
  Ref<Button> _pictureButton, _titleButton, _closeButton;
  bool _hasRight = false;   // bought before, and not used up
  bool _isOffered = false;  // what he has too little of
};

}  // namespace Zal
