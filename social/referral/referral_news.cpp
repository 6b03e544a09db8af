#include "social/referral/referral_news.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "commands/framework/ask.h"
#include "commands/social/notification_provider.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/social/referred_friends.h"
#include "events/drone_events.h"
#include "events/friend_events.h"
#include "events/notification_events.h"
#include "events/player_events.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "features/links/in_app_link.h"
#include "features/links/waiting_links.h"
#include "net/services/alliance_membership.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "social/friendships/friend_provider.h"
#include "social/tell_of_player.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

namespace Zal {

const ReferredFriendSave& ReferralNews::Save() { return PlayerSave::Instance().Get<ReferredFriendSave>(); }

void ReferralNews::OnCreated() {
  _listeners.Add(EventDelegate::PlayerLevelChangedEvent, [] { Ask(GetReferredFriend_Request()).Forget(); });
  _listeners.Add(EventDelegate::UserReconnected, [] { Ask(GetReferredFriend_Request()).Forget(); });
  // What a recruit has reached shows at the end of each hunt.
  _listeners.Add(EventDelegate::DroneEndEvent,
                 [](const auto&) { Ask(GetReferredFriend_Request()).Forget(); });
  _listeners.Add(NotificationProvider::Instance().Received<RecruitCame>(),
                 [](const Ptr<RecruitCame>& recruit) {
                   Ask(GetReferredFriend_Request()).Forget();
                   TellOfPlayer("IDS_RAF_RECRUIT_CAME", recruit->Account).Forget();
                 });
  _listeners.Add(EventDelegate::GetFriends, this, &ReferralNews::OnFriendsChanged);
  _listeners.Add(EventDelegate::CheckDeeplink, this, &ReferralNews::TakeInvitation);
  _listeners.Add(EventDelegate::OnDynamicLinkReceived, [this](const std::string& address) {
    const auto link = OrvexNet::DynamicLink::Parse(address);
    if (link.Action == ReferredFriendSave::LINK_ACTION) Start(Join(link.Token));
  });
}

void ReferralNews::TakeOver(const ReferredFriendSave& save) {
  const bool hasNewRecruit =
      PlayerSave::Instance().Has<ReferredFriendSave>() && save.Recruits().size() > Save().Recruits().size();
  PlayerSave::Instance().Set(save);
  // Who comes by invitation is a friend at once.
  if (hasNewRecruit) FriendProvider::Instance().ForceRefresh();
  RemindOfPlaces();
  ShowBadges();
  TakeInvitation();
  Changed.Raise();
}

void ReferralNews::TakeOver(const UpdateReferredFriendFlags_Response& answer) {
  const int64_t reminded = answer.LastTimeCTAForMenteeSlot;
  if (reminded == 0) Ask(GetReferredFriend_Request()).Forget();
  if (reminded == 0 || reminded == Save().LastTimeCTAForMenteeSlot)
    return EventDelegate::FireReferredFriendFlagsUpdated();
  PlayerSave::Instance().Get<ReferredFriendSave>().LastTimeCTAForMenteeSlot = reminded;
}

void ReferralNews::OnSeen() {
  _isLooking = true;
  _remindsOfPlaces = false;
  ShowBadges();
  const ReferredFriendSave& save = Save();
  if (save.AutoRemovalUsed) {
    FriendProvider::Instance().ForceRefresh();
    ToasterNotificationCenter::Instance().Post("IDS_RAF_TOASTER_RECRUIT_REMOVED");
  }
  if (!save.HasSeenTab || save.AutoRemovalUsed) Ask(UpdateReferredFriendFlags_Request()).Forget();
}

int64_t ReferralNews::CountFreePlaces() {
  const auto settings = GetConfiguration<ReferredFriendConfig>();
  return settings ? settings->MaxMenteeCount - std::ssize(Save().Recruits()) : 0;
}

void ReferralNews::RemindOfPlaces() {
  const auto settings = GetConfiguration<ReferredFriendConfig>();
  const int64_t now = NetworkTimer::GetServerTime();
  const bool isStarting = GameStateController::IsValid() && IsAt(GameState::Bootstrap);
  if (!settings || now == 0 || isStarting) return;
  const int64_t next = Save().LastTimeCTAForMenteeSlot + settings->NotificationCooldown * Orvex::MS_PER_HOUR;
  if (CountFreePlaces() < 1 || now <= next) return;
  UpdateReferredFriendFlags_Request reminded;
  reminded.LastTimeCTAForMenteeSlot = now;
  Ask(reminded).Forget();
  _remindsOfPlaces = !_isLooking;
}

// --- Recruits who aren't friends

void ReferralNews::OnFriendsChanged() {
  const auto asking =
      FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::ReceivedPending);
  const bool isNew = std::exchange(_asking, asking) != asking;
  const bool isRecruit = std::ranges::any_of(asking, [](int64_t account) {
    const auto* const recruit = Save().GetMenteeInfo(account);
    return recruit && recruit->ReferredFriendInfo.IsTokenStateValid();
  });
  if (!isNew || !isRecruit) return;
  StartAutoAcceptFriend_Request request;
  request.MentorId = RunningGame::Current().AccountId();
  request.MenteeIds = asking;
  Ask(request).Forget();
}

void ReferralNews::Accept(const std::vector<int64_t>& accounts) {
  for (const int64_t account : accounts) Start(AcceptOne(account));
}

// Whom the player can't have as a friend isn't his recruit, either. Only the server can say so.
Engine::Routine ReferralNews::AcceptOne(int64_t account) {
  using Outcome = FriendProvider::Outcome;
  constexpr float PAUSE = 5;  // seconds
  for (;;) {
    const Outcome outcome = co_await FriendProvider::AcceptFriendRequest(account);
    if (outcome == Outcome::Done) co_return;
    if (outcome == Outcome::Refused) break;
    co_await Engine::UnscaledSeconds(PAUSE);
  }
  FriendProvider::DeclineFriendRequest(account).Forget();
  ForceCleanReferredFriendSave_Request clean;
  clean.MentorId = RunningGame::Current().AccountId();
  clean.MenteeId = account;
  if (const auto* const recruit = Save().GetMenteeInfo(account))
    clean.InvitationToken = recruit->ReferredFriendInfo.InvitationToken;
  clean.ShouldSendMail = true;
  Ask(clean).Forget();
}

// A new player can't follow links yet, but he comes by this one.
void ReferralNews::TakeInvitation() {
  const auto link = OrvexNet::DynamicLink::Parse(GetWorld().Get<InAppLink>().Address);
  if (link.Action != ReferredFriendSave::LINK_ACTION) return;
  Start(Join(link.Token));
}

// The link by which the game has begun is told in several ways.
Engine::Routine ReferralNews::Join(std::string token) {
  if (std::exchange(_usedToken, token) == token) co_return;
  AddOrUpdateReferredFriend_Request request;
  request.InvitationToken = token;
  auto asked = Ask(request);
  auto answer = co_await asked;
  // The line was broken.
  while (!answer) {
    co_await Engine::UnscaledSeconds(5);
    asked = Ask(request);
    answer = co_await asked;
  }
  const auto present = OrvexNet::DynamicLink::Parse(GetWorld().Get<InAppLink>().Address);
  if (present.Token == token) WaitingLinks::Instance().Forget();
  // The first dialogs of a new player would hide it.
  co_await Engine::Until([] {
    return IsAt(GameState::MainMenu) && !MainMenuSequencer::IsUnderWay() &&
           !PopupManager::Instance().IsPopupOpen();
  });
  if (ToasterNotificationCenter::IsValid())
    ToasterNotificationCenter::Instance().Post(HasSucceeded(answer)               ? "IDS_RAF_JOINED"
                                               : RunningGame::Current().IsChild() ? "IDS_RAF_NOT_JOINED_CHILD"
                                                                                  : "IDS_RAF_NOT_JOINED");
}

// One for each reward. Quieter ones for each free place of which he is reminded, or for the page until he has seen it.
void ReferralNews::ShowBadges() const {
  constexpr auto COLLECTABLE = CallToAction::LevelType::Collectable, INFO = CallToAction::LevelType::Info;
  for (const auto level : {COLLECTABLE, INFO})
    CallToActionHelper::ClearCategoryOfLevel(CallToActionId::Referral, level);
  const RunningGame& game = RunningGame::Current();
  if (game.IsChild() || game.IsSwitchedOff(SWITCH)) return;  // who doesn't see the page
  const auto show = [](const RecruitSlotProgress& progress) {
    for (int32_t tier = 1; tier <= progress.CurrentProgressTier; tier++)
      if (progress.IsReady(tier))
        CallToActionHelper::DispatchSocialMessage(
            std::to_string(progress.ReferredFriendInfo.FriendAccountId) + "/" + std::to_string(tier),
            CallToActionId::Referral, COLLECTABLE);
  };
  if (Save().MentorProgress) show(*Save().MentorProgress);
  for (const RecruitSlotProgress& recruit : Save().Recruits()) show(recruit);
  const bool isNew = !Save().HasSeenTab && !_isLooking;
  for (int64_t i = 0; i < (_remindsOfPlaces ? CountFreePlaces() : int64_t{isNew}); i++)
    CallToActionHelper::DispatchSocialMessage("menteeSlotAvailable" + std::to_string(i),
                                              CallToActionId::Referral, INFO);
}

}  // namespace Zal
