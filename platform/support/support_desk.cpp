#include "platform/support/support_desk.h"

#include "commands/framework/ask.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "events/settings_events.h"
#include "events/start_up_events.h"
#include "net/protocol/sfc_limiter.h"
#include "platform/consent/legal_panel.h"
#include "platform/consent/privacy_settings.h"
#include "platform/support/popup_support_desk.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

bool SupportDesk::IsEnabledByServer() {
  return OrvexNetWrapper::IsUsable() &&
         !OrvexNetWrapper::GetService<OrvexNet::IDisabledServices>()->IsDisabled("HELPSHIFT");
}

void SupportDesk::ShowFaq() {
  if (IsEnabledByServer()) LegalPanel::OpenLink("IDS_SUPPORT_FAQ_LINK");
}
void SupportDesk::ShowCameraFaq() {
  if (!IsEnabledByServer()) return;
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  const std::string page = settings ? settings->HelpshiftARAndroidDevicesPageID : "";
  if (page.empty()) return ShowFaq();
  LegalPanel::OpenLink("IDS_SUPPORT_CAMERA_LINK", page);
}

void SupportDesk::ShowConversation(const std::string& text, const std::string& topic) {
  if (!IsEnabledByServer()) return;
  const auto open = [text, topic] {
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(PopupSupportDesk::TEXT, text);
    parameters->addParam(PopupSupportDesk::TOPIC, topic);
    PopupManager::Instance().Show(PopupSupportDesk::POPUP_ID, parameters);
  };
  PrivacySettings& privacy = PrivacySettings::Instance();
  if (!privacy.IsQuestionOpen(PrivacyChoice::Support)) return open();
  privacy.AskPlayer(PrivacyChoice::Support, [open](bool) { open(); });
}

void SupportDesk::SetUnreadCount(int32_t count) {
  const bool had = HasUnreadMessages();
  _unreadCount = count;
  if (had != HasUnreadMessages()) EventDelegate::FireSupportMessagesChanged(!had);
}

void SupportDesk::OnCreated() {
  _listeners.Add(EventDelegate::StartNewSessionEvent, [this] {
    _watching.Stop();
    _watching = Start(WatchMessages());
  });
}

Engine::Routine SupportDesk::WatchMessages() {
  constexpr float INTERVAL = 300;  // in seconds
  while (true) {
    if (LoginManager::Instance().IsConnected() && IsEnabledByServer()) {
      const auto answer = co_await Ask(GetSupportConversation_Request());
      if (HasSucceeded(answer)) SetUnreadCount(answer->UnreadCount);
    }
    co_await Engine::Seconds(INTERVAL);
  }
}

}  // namespace Zal
