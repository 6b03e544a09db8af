#include "features/help/popup_help.h"

#include "core/util/localize.h"
#include "creatures/classes/popup_class_info.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/settings_events.h"
#include "features/help/popup_recent_players.h"
#include "platform/consent/legal_menu.h"
#include "platform/consent/legislation_util.h"
#include "platform/support/ask_guardian.h"
#include "platform/support/support_desk.h"
#include "store/subscription/popup_restore.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupHelp::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_classesButton", _classesButton);
  fields("_faqButton", _faqButton);
  fields("_supportButton", _supportButton);
  fields("_reportButton", _reportButton);
  fields("_legalMenuButton", _legalMenuButton);
  fields("_consentButton", _consentButton);
  fields("_permissionsButton", _permissionsButton);
  fields("_purchasesButton", _purchasesButton);
  fields("_creditsButton", _creditsButton);
  fields("_closeButton", _closeButton);
}

void PopupHelp::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::FireSetVisibleHelpAndInfo(true);
  _title->SetText(Localize("IDS_HELP_MENU"));
  CloseOnClick(_closeButton);
  const auto add = [this](const Ref<Button>& button, const char* text, const Action& action) {
    SetLabel(*button, Localize(text));
    _listeners.Add(button->Clicked, action);
  };
  const auto show = [](std::string_view popup) { return [popup] { PopupManager::Instance().Show(popup); }; };
  add(_classesButton, "IDS_CLASSES", [] { PopupClassInfo::OpenPopup(nullptr, PopupClassInfo::Exit::Close); });
  add(_faqButton, "IDS_SUPPORT_FAQ", [] { GoOnWithGuardian(&SupportDesk::ShowFaq); });
  add(_supportButton, "IDS_SUPPORT_WRITE",
      [] { GoOnWithGuardian([] { SupportDesk::Instance().ShowConversation(); }); });
  add(_reportButton, "IDS_SETTINGS_REPORT", show(PopupRecentPlayers::POPUP_ID));
  add(_legalMenuButton, "IDS_LEGAL_MENU", show(LegalMenu::POPUP_ID));
  add(_consentButton, "IDS_SETTINGS_CONSENT", &LegislationUtil::ShowConsentPopup);
  Engine::Device& device = GetWorld().Get<Engine::Device>();
  add(_permissionsButton, "IDS_SYSTEM_SETTINGS", [&device] {
    EventDelegate::FireSetVisiblePermissionSettings(true);
    device.Requests.OpenSettings("");
  });
  _listeners.Add(device.Questions.Changed, [&device] {
    if (!device.Questions.Current()) EventDelegate::FireSetVisiblePermissionSettings(false);
  });
  add(_purchasesButton, "IDS_RESTORE_PURCHASES", show(PopupRestore::POPUP_ID));
  add(_creditsButton, "IDS_SETTINGS_CREDITS", [] { LegalPanel::OpenLink("IDS_CREDITS_LINK"); });
  for (const auto& button : {_faqButton, _supportButton})
    button->Owner().SetActive(SupportDesk::IsEnabledByServer());
  using AgeGate = LegislationUtil::AgeGate;
  _reportButton->Owner().SetActive(AgeGate::CanUserSee(PermissionName::SocialNetworks) !=
                                   PermissionValue::Restricted);
  _consentButton->Owner().SetActive(LegislationUtil::CanConsent());
}

void PopupHelp::OnDisabled() { EventDelegate::FireSetVisibleHelpAndInfo(false); }

}  // namespace Zal
