#include "platform/accounts/popup_account.h"

#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/device/platform_achievements.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "net/runtime/session_information.h"
#include "platform/accounts/hand_over.h"
#include "platform/consent/legislation_util.h"
#include "platform/support/ask_guardian.h"
#include "platform/support/delete_account_controller.h"
#include "platform/support/support_desk.h"
#include "platform/tracking/achievement_mirror.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_method_name.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

void PopupAccount::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_platformLogin", _platformLogin);
  fields("_achievementsButton", _achievementsButton);
  fields("_facebook", _facebook);
  fields("_gameCenter", _gameCenter);
  fields("_apple", _apple);
  fields("_supportKey", _supportKey);
  fields("_copyButton", _copyButton);
  fields("_deleteAccountButton", _deleteAccountButton);
  fields("_otherPlayerButton", _otherPlayerButton);
  fields("_closeButton", _closeButton);
}

void PopupAccount::OnEnabled() {
  Popup::OnEnabled();
  const std::string key = OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->CustomerId();
  _title->SetText(Localize("IDS_ACCOUNT"));
  _supportKey->SetText(Localize("IDS_SUPPORT_KEY", {key}));
  SetLabel(*_copyButton, Localize("IDS_SUPPORT_KEY_COPY"));
  SetLabel(*_deleteAccountButton, Localize("IDS_DELETE_ACCOUNT"));
  CloseOnClick(_closeButton);
  SetLabel(*_achievementsButton, Localize("IDS_ACCOUNT_ACHIEVEMENTS", {NameOfLoginMethod("Google")}));
  _listeners.Add(_achievementsButton->Clicked,
                 [this] { GetWorld().Get<Engine::PlatformAchievements>().ShowScreen(); });
  _listeners.Add(EventDelegate::CredentialAdded, [this](const auto&) { ShowLinks(); });
  ShowLinks();
  _listeners.Add(_copyButton->Clicked, [this, key] {
    GetWorld().Get<Engine::Device>().Clipboard = key;
    ToasterNotificationCenter::Instance().Post("IDS_SUPPORT_KEY_COPIED");
  });
  // A child doesn't delete what a grown-up has begun.
  _deleteAccountButton->Owner().SetActive(SupportDesk::IsEnabledByServer() &&
                                          !LegislationUtil::AgeGate::IsAtOthersAccount());
  _listeners.Add(_deleteAccountButton->Clicked, [this] {
    ClosePopup();
    GoOnWithGuardian([] { DeleteAccountController::Instance().Begin(); });
  });
  SetLabel(*_otherPlayerButton, Localize("IDS_ACCOUNT_OTHER_PLAYER"));
  _listeners.Add(_otherPlayerButton->Clicked, [this] {
    ClosePopup();
    LetOthersPlay([] { PopupManager::Instance().Show(POPUP_ID); });
  });
}

void PopupAccount::ShowLinks() {
  const std::string links = NamesOfLinks();
  _message->SetText(!MayLink()      ? Localize("IDS_ACCOUNT_CHILD_DESC")
                    : links.empty() ? Localize("IDS_ACCOUNT_DESC")
                                    : Localize("IDS_ACCOUNT_LINKED_DESC", {links}));
  const bool hasScreen = bool(GetWorld().Get<Engine::PlatformAchievements>().ShowScreen);
  _achievementsButton->Owner().SetActive(hasScreen && AchievementMirror::HasPlatformAccount());
}

}  // namespace Zal
