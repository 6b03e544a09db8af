// The player has won the last battle of a tour. Its map celebrates with him.
#pragma once
#include "engine/interface/image.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupTourCelebration : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTourCelebration";

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;

  Ref<Text> _title;
  Ref<Engine::Image> _trophyIcon;
  Ref<Text> _message;
  Ref<Button> _okButton;
};

}  // namespace Zal
