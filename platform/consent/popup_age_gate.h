// Asks the player for his age, once more when he seems to be a child, and then for his agreement to the terms of service.
#pragma once
#include "core/params/callback.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupAgeGate : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupAgeGate";

  // Calls back once he has told the one and agreed to the other. The login waits for it.
  static void OpenPopup(Callback<> whenDone);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;

 private:
  static constexpr int32_t MAX_AGE = 199;

  void SetPopupParameters(const Parameters& parameters) override;
  void OnNumberButtonClicked(int32_t digit);
  void OnClearButtonClicked() { Select(0); }
  void OnBackButtonClicked() { Select(_ageSelected / 10); }
  void OnTyped(const std::string& text);
  void OnProceed();
  void Select(int32_t age);

  Ref<Text> _title, _question, _ageText;
  Ref<Engine::RectTransform> _keypad;
  // From 1 to 9, then the one that clears, 0, and the one that takes the last digit back.
  std::vector<Ref<Button>> _buttons;
  Ref<Button> _proceedButton;
  int32_t _ageSelected = 0;
  bool _isAskedAgain = false;
  Action _whenDone;
};

}  // namespace Zal
