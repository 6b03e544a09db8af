// Explains the DNA that fits any creature of a rarity, and what it is good for.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupGenericDnaInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGenericDnaInfo";

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;

  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Button> _okButton;
};

}  // namespace Zal
