#include "social/alliance/alliance_news.h"

#include <algorithm>

#include "analytics/hub/firebase_analytics_manager.h"
#include "commands/alliance/alliance_messages.h"
#include "commands/social/notification_provider.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "events/friend_events.h"
#include "events/line_events.h"
#include "events/notification_events.h"
#include "session/states/current_state.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_actions.h"
#include "social/alliance/guild_name.h"
#include "social/alliance/guild_tracking.h"
#include "social/gamer_id_provider.h"
#include "social/tell_of_player.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using EventDelegate::GuildStatus;
using Id = CallToActionId::IdType;
using Level = CallToAction::LevelType;

namespace {

constexpr const char *REMOVED = "IDS_ALLIANCE_NEWS_REMOVED", *ENDED = "IDS_ALLIANCE_NEWS_ENDED";

// Badges are filed by what they are about, so that they go with it.
std::string BadgeOfInvitation(int64_t guildId) { return "alliance_invitation_" + std::to_string(guildId); }
std::string BadgeOfRequest(int64_t account) { return "alliance_request_" + std::to_string(account); }
std::string BadgeOfMember(int64_t account) { return "alliance_member_" + std::to_string(account); }

// The server does the same, and needn't be asked. All lists and badges follow.
void ForgetWhatHasEnded() {
  GuildProvider& guild = GuildProvider::Instance();
  const auto hasEnded = [now = NetworkTimer::GetServerTime()](const auto& asked) {
    return asked.ExpirationDate > 0 && asked.ExpirationDate <= now;
  };
  const OrvexNet::AccountGuildInfoResponse& known = guild.Info();
  const bool isAny = std::ranges::any_of(known.JoinRequests, hasEnded) ||
                     std::ranges::any_of(known.Invitations, hasEnded) ||
                     std::ranges::any_of(known.SentRequests, hasEnded);
  if (!isAny) return;
  OrvexNet::AccountGuildInfoResponse info = known;
  std::erase_if(info.JoinRequests, hasEnded);
  std::erase_if(info.Invitations, hasEnded);
  std::erase_if(info.SentRequests, hasEnded);
  guild.TakeOver(info, guild.Profile(), {});
}

void Post(const std::string& text) {
  if (ToasterNotificationCenter::IsValid()) ToasterNotificationCenter::Instance().PostLocalizedText(text);
}

}  // namespace

template <class Message>
void AllianceNews::Follow() {
  _listeners.Add(NotificationProvider::Instance().Received<Message>(),
                 [](const Ptr<Message>&) { GuildProvider::Refresh().Forget(); });
}

void AllianceNews::OnCreated() {
  Follow<GuildInviteRequest>();
  Follow<GuildMemberKicked>();
  Follow<GuildDeleted>();
  Follow<GuildJoinRequestAccepted>();
  Follow<GuildMemberJoined>();
  Follow<GuildMemberLeft>();
  Follow<GuildMastershipTransfered>();
  Follow<GuildRoleChanged>();
  Follow<GuildJoinRequest>();

  NotificationProvider& news = NotificationProvider::Instance();
  _listeners.Add(news.Received<GuildInviteRequest>(), [this](const Ptr<GuildInviteRequest>& invited) {
    Start(TellInvitation(invited->GuildId, invited->AccountIdSender));
  });
  _listeners.Add(news.Received<GuildMemberJoined>(), [](const Ptr<GuildMemberJoined>& joined) {
    if (GuildProvider::Instance().IsGuildMaster())
      CallToActionHelper::DispatchClearSocialMessage(BadgeOfMember(joined->NewMemberAccountId), Id::Guild,
                                                     Level::CallToAction);
    TellOfPlayer("IDS_ALLIANCE_NEWS_JOINED", joined->NewMemberAccountId).Forget();
  });
  _listeners.Add(news.Received<GuildJoinRequest>(), [](const Ptr<GuildJoinRequest>& asked) {
    TellOfPlayer("IDS_ALLIANCE_NEWS_ASKS", asked->AccountIdSender).Forget();
  });
  _listeners.Add(
      news.Received<GuildMastershipTransfered>(), [](const Ptr<GuildMastershipTransfered>& transferred) {
        const int64_t leader = transferred->AccountIdGuildMaster;
        const bool isPlayer = leader == RunningGame::Current().AccountId();
        TellOfPlayer(isPlayer ? "IDS_ALLIANCE_NEWS_LEADS" : "IDS_ALLIANCE_NEWS_LEADER", leader).Forget();
      });
  // What others have done to him, however late he hears of it: by then, the game may know that he is in none.
  _listeners.Add(news.Rang, [](const SocialNotification& told) {
    const std::string& text = told.Notice.TextKey;
    if (text == REMOVED || text == ENDED) Post(Localize(text));
  });
  _listeners.Add(EventDelegate::OnDynamicLinkReceived, [this](const std::string& address) {
    const auto link = OrvexNet::DynamicLink::Parse(address);
    if (Orvex::EqualsIgnoringCase(link.Action, OrvexNet::DynamicLink::JOIN_GUILD) && !link.Token.empty())
      Start(JoinByLink(link.Token));
  });
  // What was asked while the line was broken has come to nothing.
  _listeners.Add(EventDelegate::LineReturned, [] {
    if (GuildProvider::Instance().Roles().empty()) GuildProvider::FetchRoles().Forget();
    GuildProvider::Refresh().Forget();
  });
  _listeners.Add(EventDelegate::GuildStatusChanged, this, &AllianceNews::TellStatus);
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &AllianceNews::UpdateBadges);
  _listeners.Add(EventDelegate::GuildInformationChanged, &TrackOwnGuild);
}

void AllianceNews::OnFrame() {
  if (GuildProvider::IsValid()) ForgetWhatHasEnded();
}

Engine::Routine AllianceNews::TellInvitation(int64_t guildId, int64_t sender) {
  const Engine::Task<GuildProvider::SearchResult> asked = GuildProvider::Search(guildId);
  const Engine::Task<std::string> alsoAsked = GamerIdProvider::Instance().GetPseudo(sender);
  const GuildProvider::SearchResult guild = co_await asked;
  const std::string name = co_await alsoAsked;
  if (guild.Found && !name.empty())
    Post(Localize("IDS_ALLIANCE_NEWS_INVITED", {name, GuildName(guild.Found->GuildAlias)}));
}

// The alliance's tab shows what has come of it.
Engine::Routine AllianceNews::JoinByLink(std::string token) {
  EventDelegate::FireOpenSocialTab(SocialTab::Alliance);
  const auto answer = co_await GuildActions::JoinByLink(std::move(token));
  constexpr const char* ERRORS[] = {
      "IDS_ERROR_ALREADY_IN_GUILD",  "IDS_GUILD_INVITE_GUILD_NOT_FOUND", "IDS_GUILD_INVITE_NOT_FOUND",
      "IDS_GUILD_INVITE_NOT_FOUND",  "IDS_GUILD_INVITE_IS_GUILDMASTER",  "IDS_GUILD_INVITE_LIMIT_PER_DAY",
      "IDS_GUILD_INVITE_GUILD_FULL", "IDS_GUILD_INVITE_SERVER_ERROR",    "IDS_GUILD_INVITE_NOT_FOUND"};
  if (!answer || answer->Failure)
    Post(Localize(answer ? ERRORS[size_t(*answer->Failure)] : "IDS_GUILD_INVITE_SERVER_ERROR"));
  else if (!GuildProvider::Instance().HasGuild())
    Post(Localize("IDS_ALLIANCE_ASKED"));
}

void AllianceNews::TellStatus(GuildStatus status) {
  if (status == GuildStatus::KickedOut) Post(Localize(REMOVED));
  if (status == GuildStatus::Deleted) Post(Localize(ENDED));
  if (status == GuildStatus::Joined) {
    const GuildProvider& guild = GuildProvider::Instance();
    Post(Localize("IDS_ALLIANCE_NEWS_WELCOME", {GuildName(guild.Alias())}));
    // Otherwise he was let in while he was away.
    if (!IsAt(GameState::Bootstrap))
      FirebaseAnalyticsManager::LogEvent("join_group", {{"group_id", guild.GuildId()}});
  }
}

void AllianceNews::UpdateBadges() {
  const GuildProvider& guild = GuildProvider::Instance();
  std::set<std::string> wanted;
  const auto want = [&wanted](const std::string& badge, Id category, Level level) {
    wanted.insert(badge);
    CallToActionHelper::DispatchSocialMessage(badge, category, level);
  };
  if (!guild.HasGuild())
    for (const auto& invitation : guild.Invitations())
      want(BadgeOfInvitation(invitation.GuildId), Id::Guild, Level::CallToAction);
  if (guild.HasPermission(GuildPermission::AcceptRefuseGuildJoinRequests))
    for (const auto& request : guild.JoinRequests())
      want(BadgeOfRequest(request.AccountIdSender), Id::GuildJoinRequest, Level::Collectable);
  for (const std::string& badge : _badges)
    if (!wanted.contains(badge)) CallToActionHelper::RemoveSocialMessage(badge);
  _badges = std::move(wanted);
}

void AllianceNews::RemoveMemberBadges() {
  for (const int64_t account : GuildProvider::Instance().AccountIds())
    CallToActionHelper::RemoveSocialMessage(BadgeOfMember(account));
}

}  // namespace Zal
