// Looks for what the player has paid for and hasn't got yet, and for his membership.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupRestore : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupRestore";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnCreated() override;
  void OnFrame() override;

 private:
  void RestorePurchases();
  void OnRestored(bool success);
  void OnStatusChecked(bool subscribed);
  void OnDisconnected();
  // Ends with the text of this key. Answers that come later are no matter.
  void End(std::string_view resultKey);
  void Show(std::string_view textKey);

  Ref<Text> _title;
  Ref<Text> _body;
  Ref<Text> _loading;
  Ref<Button> _restoreButton;
  Ref<Button> _doneButton;
  float _timeoutRestore = 60;  // seconds
  double _deadline = 0;
  bool _isRestoring = false, _hasFound = false;
  Engine::Listeners _restoreListeners;
};

}  // namespace Zal
