// What players see of a purchase that runs, and of one that failed.
#pragma once
#include "engine/interface/image.h"
#include "ui/popups/popup.h"

namespace Zal {

// What covers the screen while a PurchaseCover lives (ui/popups/generic/purchase_cover.h). The player can't close it.
class PopupIapLoading : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "IapLoading";

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;

  Ref<Text> _message;
  Ref<Engine::Image> _spinningWheel;
};

class PopupStoreError : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupErrorStore";
  static constexpr Key<std::string> TITLE_KEY = "Title", MESSAGE_KEY = "Message";
  // What may help. Without a text of its own, the OK button does it.
  static constexpr Key<Callback<>> CALLBACK_KEY = "Callback";
  static constexpr Key<std::string> ACTION_TEXT_KEY = "ActionButtonText";

  void Describe(Fields& fields) override;

 private:
  void SetPopupParameters(const Parameters& parameters) override;

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Button> _actionButton;
  Ref<Button> _okButton;
};

}  // namespace Zal
