// A message with one button, whose action decides what becomes of the popup. For what keeps the player from
// playing, such as a failed start-up: nothing but the button leads on.
//
//   PopupBasic::Open({Localize("IDS_NETWORK_ERROR_POPUP_TITLE"), Localize("IDS_NETWORK_ERROR_SERVER")},
//                    Localize("IDS_RECONNECT"), [](PopupBasic& popup) { popup.ClosePopup(); });
#pragma once
#include "core/params/callback.h"
#include "engine/interface/image.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupBasic : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupBasic";
  using Callback = Zal::Callback<PopupBasic&>;
  static constexpr Key<std::string> TITLE_KEY = "Title", BODY_KEY = "BodyText", BUTTON_KEY = "ButtonText";
  static constexpr Key<Callback> CALLBACK_KEY = "ButtonCallback";
  static constexpr Key<bool> DISABLE_KEY = "DisableOnClick";

  enum class AfterClick { IsDisabled, StaysEnabled };
  struct Message {
    std::string Title;  // may be empty
    std::string Body;
  };
  static void Open(const Message& message, const std::string& buttonText, Callback buttonCallback,
                   AfterClick button = AfterClick::IsDisabled);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  void SetSpinningWheelActive(bool isActive) { _spinningWheel->Owner().SetActive(isActive); }
  void SetButtonActive(bool isActive) { _button->SetInteractable(isActive); }

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnFrame() override;

 private:
  void OnButtonClicked();

  Ref<Text> _title;
  Ref<Text> _body;
  Ref<Button> _button;
  Ref<Engine::Image> _spinningWheel;
  Callback _callback;
  bool _disablesOnClick = false;
};

}  // namespace Zal
