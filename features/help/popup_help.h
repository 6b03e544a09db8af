// Where the player finds help, whatever the law wants him to read, and who made the game.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupHelp : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupHelpInfos";
  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<Text> _title;
  Ref<Button> _classesButton, _faqButton, _supportButton, _reportButton, _legalMenuButton, _consentButton,
      _permissionsButton, _purchasesButton, _creditsButton;
  Ref<Button> _closeButton;
};

}  // namespace Zal
