// Tells the player that he is banned, until when, and with which key support finds him. Then he may log in again. Others
// may play meanwhile.
#pragma once
#include "ui/popups/popup.h"

namespace Zal {

class PopupBan : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupBan";
  static constexpr Key<std::string> CUSTOMER_ID_KEY = "customer_id_key";
  static constexpr Key<bool> IS_PERMANENT_KEY = "is_permanent";
  static constexpr Key<int64_t> END_IN_TOTAL_SECONDS_KEY = "totalSecond";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnFrame() override;

 private:
  void OnOver();
  void LetOthersPlay();

  Ref<Text> _message;
  Ref<Text> _banTimer;
  Ref<Text> _supportKey;
  Ref<Button> _otherPlayerButton;
  double _end = 0;  // in seconds of real time
};

}  // namespace Zal
