#include "session/login/popup_ban.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "base/values/text.h"
#include "core/util/localize.h"
#include "creatures/figure/mascot.h"
#include "engine/scene/world.h"
#include "events/session_events.h"
#include "net/auth/bootstrap.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/change_player.h"
#include "session/time/time_util.h"
#include "ui/popups/generic/popup_basic.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

// Then the device's guest is banned: whoever comes next has to sign in.
bool IsGuest() {
  if (!OrvexNetWrapper::IsUsable()) return false;
  const OrvexNet::LoginService* const method =
      OrvexNetWrapper::GetService<OrvexNet::Bootstrap>()->GetCurrentLoginMethod();
  return method && method->IsMandatory() &&
         !OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->IsVisitorLinked();
}

}  // namespace

void PopupBan::Describe(Fields& fields) {
  fields("_message", _message);
  fields("_banTimer", _banTimer);
  fields("_supportKey", _supportKey);
  fields("_otherPlayerButton", _otherPlayerButton);
}

void PopupBan::SetPopupParameters(const Parameters& parameters) {
  _message->SetText(Localize(IsGuest() ? "IDS_BAN_GUEST" : "IDS_NETWORK_ERROR_CHEATER"));
  _supportKey->SetText(Localize("IDS_SUPPORT_KEY", {parameters.getParam(CUSTOMER_ID_KEY)}));
  _banTimer->Owner().SetActive(!parameters.getParam(IS_PERMANENT_KEY));
  _end = GetWorld().Clock.UnscaledTime() + static_cast<double>(parameters.getParam(END_IN_TOTAL_SECONDS_KEY));
  SetLabel(*_otherPlayerButton, Localize("IDS_ACCOUNT_OTHER_PLAYER"));
  _listeners.Add(_otherPlayerButton->Clicked, this, &PopupBan::LetOthersPlay);
  RequireAnswer();
  Mascot::SitOn(*this, "Stun");
  FirebaseAnalyticsManager::Initialize();
  FirebaseAnalyticsManager::SetUserProperty("is_banned", "true");
}

void PopupBan::OnFrame() {
  if (!_banTimer->Owner().IsActive()) return;
  const double left = std::max(0.0, _end - GetWorld().Clock.UnscaledTime());
  _banTimer->SetText(TimeUtil::GetFormatedString(Orvex::TimeSpan::FromSeconds(left)));
  if (left == 0) OnOver();
}

void PopupBan::LetOthersPlay() {
  ClosePopup();
  ChangePlayer();
}

void PopupBan::OnOver() {
  _banTimer->Owner().SetActive(false);
  ClosePopup();
  PopupBasic::Open({"", Localize("IDS_BAN_OVER")}, Localize("IDS_RECONNECT"),
                   [](PopupBasic&) { EventDelegate::FireReloadingGame(); });
}

}  // namespace Zal
