// Offers to recycle DNA once more today, with the price and how often that can still be bought.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class RefillRecyclePopup : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "RefillRecyclePopup";
  static constexpr Key<std::string> PRICE = "extra";
  static constexpr Key<std::string> TIMES_LEFT = "left";
  static constexpr Key<Callback<>> CALLBACK = "callback";  // the player buys

  void Describe(Fields& fields) override;

 protected:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title, _message, _recycleLeftText;
  Ref<Button> _buyButton, _closeButton;
  Action _callback;
};

}  // namespace Zal
