// Explains the bars that show a creature's stats.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupStatBarGraphInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupStatBarGraphInfo";
  static void OpenPopup();

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Text> _title;
  Ref<Text> _message;
  Ref<Button> _closeButton;
};

}  // namespace Zal
