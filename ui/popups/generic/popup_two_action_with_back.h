// A message with something to do, and mostly something else to do instead. The player may also leave it.
#pragma once
#include "core/params/parameter_key.h"
#include "ui/popups/generic/popup_ok.h"

namespace Zal {

class PopupTwoActionWithBack : public PopupOk {
 public:
  static constexpr std::string_view POPUP_ID = "PopupTwoActionWithBack";
  // Besides those of PopupOk. Without a text there is no second button.
  static constexpr Key<std::string> Action2Id = "Action2Id";
  static constexpr Key<Callback<>> Action2Callback = "Action2Callback";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Button> _secondButton, _closeButton;
};

}  // namespace Zal
