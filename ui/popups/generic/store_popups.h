// What players see of a purchase that runs, and of one that failed.
#pragma once
#include "engine/interface/image.h"
#include "ui/popups/popup.h"

namespace Zal {

// Covers the screen from before a purchase is asked for until it is done. The player can't close it.
class PopupIapLoading : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "IapLoading";

  static void OpenPopup();
  static void Close();

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;

  Ref<Text> _message;
  Ref<Engine::Image> _spinningWheel;
};

// Opens it for purchases that know no popups (EventDelegate::OpenIapLoading).
class PurchaseCover : public Engine::Component {
 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  Engine::Listeners _listeners;
};

class PopupStoreError : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupErrorStore";
  static constexpr std::string_view TITLE_KEY = "Title", MESSAGE_KEY = "Message";  // texts
  // What may help. Without a text of its own, the OK button does it.
  static constexpr std::string_view CALLBACK_KEY = "Callback", ACTION_TEXT_KEY = "ActionButtonText";

  void Describe(Fields& fields) override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Button> _actionButton;
  Ref<Button> _okButton;
};

}  // namespace Zal
