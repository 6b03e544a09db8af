// Where the player reads later what he agreed to, and decides what may be done with what is known of him.
#pragma once
#include "platform/consent/legal_panel.h"
#include "ui/popups/popup.h"
#include "ui/widgets/setting_toggle.h"

namespace Zal {

class LegalMenu : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupLegalMenu";
  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<Text> _title;
  Ref<OrvexLegal> _orvex;
  Ref<HalvernLegal> _halvern;
  Ref<GoogleLegal> _google;
  Ref<Button> _ccpaButton, _closeButton;
};

// Whether what is known of him may be sold.
class CCPAOptButton : public SettingToggle {
 private:
  bool Load() const override;
  void Save(bool isOn) override;
};

class PopupCCPA : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCCPA";
  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;

  Ref<Text> _title, _body;
  Ref<CCPAOptButton> _optButton;
  Ref<Button> _confirmButton;
};

}  // namespace Zal
