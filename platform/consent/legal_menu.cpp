#include "platform/consent/legal_menu.h"

#include "core/util/localize.h"
#include "events/settings_events.h"
#include "platform/consent/legislation_util.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void LegalMenu::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_orvex", _orvex);
  fields("_halvern", _halvern);
  fields("_google", _google);
  fields("_ccpaButton", _ccpaButton);
  fields("_closeButton", _closeButton);
}

void LegalMenu::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::FireSetVisibleLegalMenu(true);
  _title->SetText(Localize("IDS_LEGAL_MENU"));
  SetLabel(*_ccpaButton, Localize("IDS_CCPA_TITLE"));
  // Also for who needn't tell his age: nothing of his may be sold without a way to say no.
  _ccpaButton->Owner().SetActive(LegislationUtil::AgeGate::CanUserSee(PermissionName::ShowCmp) ==
                                 PermissionValue::Permitted);
  _listeners.Add(_ccpaButton->Clicked, [] { PopupManager::Instance().Show(PopupCCPA::POPUP_ID); });
  CloseOnClick(_closeButton);
}

void LegalMenu::OnDisabled() { EventDelegate::FireSetVisibleLegalMenu(false); }

bool CCPAOptButton::Load() const { return LegislationUtil::CCPAStatusSellInfo(); }
void CCPAOptButton::Save(bool isOn) {
  LegislationUtil::SetCCPAStatusSellInfo(isOn);
  EventDelegate::FirePrivacySettingUpdated();
}

void PopupCCPA::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_body", _body);
  fields("_optButton", _optButton);
  fields("_confirmButton", _confirmButton);
}

void PopupCCPA::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_CCPA_TITLE"));
  _body->SetText(Localize("IDS_CCPA_BODY"));
  SetLabel(*_optButton, Localize("IDS_CCPA_TOGGLE"));
  SetLabel(*_confirmButton, Localize("IDS_CCPA_CONFIRM"));
  CloseOnClick(_confirmButton);
}

}  // namespace Zal
