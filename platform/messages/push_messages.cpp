#include "platform/messages/push_messages.h"

#include "base/values/text.h"
#include "commands/alliance/alliance_messages.h"
#include "commands/social/friend_messages.h"
#include "commands/social/referral_messages.h"
#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/friend_events.h"
#include "features/notifications/notification_manager.h"
#include "session/states/current_state.h"
#include "social/gamer_id_provider.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

std::string Word(const DeviceNotice& notice) {
  std::vector<Orvex::FormatArgument> names;
  for (const std::string& name : notice.Names)
    names.emplace_back(name.starts_with("IDS_") ? Localize(name)
                                                : GamerIdProvider::GetPseudoFromGamerId(name));
  return Localize(notice.TextKey, names);
}

}  // namespace

template <class Message>
void PushMessages::LeadToTab(SocialTab tab) {
  _listeners.Add(NotificationProvider::Instance().Opened<Message>(), [tab](const Ptr<Message>&) {
    NotificationManager::Instance().LeadTo([tab] { EventDelegate::FireOpenSocialTab(tab); });
  });
}

void PushMessages::OnCreated() {
  LeadToTab<FriendRequestReceived>(SocialTab::Friendlist);
  LeadToTab<FriendRequestAccepted>(SocialTab::Friendlist);
  LeadToTab<RecruitCame>(SocialTab::Referral);
  LeadToTab<GuildInviteRequest>(SocialTab::Alliance);
  LeadToTab<GuildJoinRequest>(SocialTab::Alliance);
  LeadToTab<GuildJoinRequestAccepted>(SocialTab::Alliance);
  LeadToTab<GuildMemberKicked>(SocialTab::Alliance);
  LeadToTab<GuildDeleted>(SocialTab::Alliance);
  _listeners.Add(NotificationProvider::Instance().Rang, this, &PushMessages::OnRang);
  _listeners.Add(GetWorld().Get<Engine::Device>().Notifications.Opened, this, &PushMessages::OnOpened);
}

// Who is there sees it in the game.
void PushMessages::OnRang(const SocialNotification& message) {
  const bool isAway = GetWorld().IsPaused() || !GetWorld().HasFocus();
  if (isAway || message.HasWaited) _waiting.push_back(message);
}

void PushMessages::OnFrame() {
  if (_waiting.empty() || IsAt(GameState::Bootstrap)) return;
  const bool isWanted = NotificationManager::Instance().IsPushNotificationEnabled();
  for (const SocialNotification& message : std::exchange(_waiting, {})) {
    if (!isWanted) continue;
    const DeviceNotice& notice = message.Notice;
    Engine::NotificationContent content;
    content.Title = notice.TitleKey.empty() ? "" : Localize(notice.TitleKey);
    content.Text = Word(notice);
    content.Data = message.Data;
    GetWorld().Get<Engine::Device>().Notifications.Show(NotificationManager::CHANNEL, content);
  }
}

void PushMessages::OnOpened() {
  std::optional<Engine::Notification>& opened = GetWorld().Get<Engine::Device>().Notifications.OpenedGame;
  if (!opened || opened->Content.Data.empty()) return;
  const std::string message = std::exchange(opened, std::nullopt)->Content.Data;
  NotificationProvider::Instance().OnMessageReceived(message, NotificationProvider::Way::ByNotification);
}

}  // namespace Zal
