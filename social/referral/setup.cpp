#include "core/setup/setup.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/reports/reports.h"
#include "base/values/text.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "data/records/settings/tracking_configuration.h"
#include "events/friend_events.h"
#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "social/friendships/friend_provider.h"
#include "social/menu/social_page.h"
#include "social/referral/referral_page.h"
#include "social/referral/referral_proposals.h"

namespace Zal {

namespace {

// Each answer tells how all stands.
template <class Answer>
void TakeOver(const Answer& answer) {
  if (ReferralNews::IsValid()) ReferralNews::Instance().TakeOver(answer.Save);
  EventDelegate::FireReferredFriendSaveLoaded();
  if (!answer.Rewards.empty()) Collect(answer);
}

std::string AccountOf(const RecruitSlotProgress& friendship) {
  const int64_t account = friendship.ReferredFriendInfo.FriendAccountId;
  return account == 0 ? NOT_AVAILABLE : std::to_string(account);
}

std::string Recruits() {
  std::vector<std::string> accounts;
  for (const RecruitSlotProgress& recruit : ReferralNews::Save().Recruits())
    accounts.push_back(AccountOf(recruit));
  return Orvex::Join(accounts, ",");
}

void TellRewards(const Ptr<ClaimReferredFriendReward_Response>& answer) {
  if (HasSucceeded(answer)) EventDelegate::FireReferredFriendRewardClaimed(*answer);
}
void TellRemoval(const Ptr<RemoveRecruit_Response>& answer) {
  if (!answer->Rewards.empty()) EventDelegate::FireReferredFriendRewardClaimed(*answer);
  EventDelegate::FireRecruitRemovedResult();
}

void TakeOverRemoval(const RemoveRecruit_Response& answer) {
  PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::NumberRecruitsRemoved,
                                      int32_t(++status.TotalRecruitsRemoved));
  TakeOver(answer);
}

void TakeOverFlags(const UpdateReferredFriendFlags_Response& answer) {
  if (ReferralNews::IsValid()) ReferralNews::Instance().TakeOver(answer);
}

void TakeOverFriends(const StartAutoAcceptFriend_Response& answer) {
  TakeOver(answer);
  if (ReferralNews::IsValid()) ReferralNews::Instance().Accept(answer.AccountsToAccept);
  for (const int64_t account : answer.AccountsToDeny) FriendProvider::DeclineFriendRequest(account).Forget();
}

}  // namespace

const Setup REFERRAL([](Engine::World& world) {
  DefineCommand<GetReferredFriend_Request>(world, &TakeOver<GetReferredFriend_Response>);
  FetchAtStartUp<GetReferredFriend_Request>(world, StartUpSave::MayFail);
  DefineCommand<RAFTokenCreated_Request>(world, &TakeOver<RAFTokenCreated_Response>,
                                         {.WaitsForAnswer = true});
  RaiseWithAnswers<RAFTokenCreated_Request>(world, &EventDelegate::FireRAFTokenCreated);
  DefineCommand<AddOrUpdateReferredFriend_Request>(world, &TakeOver<AddOrUpdateReferredFriend_Response>,
                                                   {.Refused = Refusal::Explained});
  RaiseWithAnswers<AddOrUpdateReferredFriend_Request>(world, &EventDelegate::FireReferredFriendUpdated);
  DefineCommand<ClaimReferredFriendReward_Request>(world, &TakeOver<ClaimReferredFriendReward_Response>,
                                                   {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  RaiseWithAnswers<ClaimReferredFriendReward_Request>(world, &TellRewards);
  DefineCommand<RemoveRecruit_Request>(world, &TakeOverRemoval,
                                       {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  RaiseWithAnswers<RemoveRecruit_Request>(world, &TellRemoval);
  DefineCommand<UpdateReferredFriendFlags_Request>(world, &TakeOverFlags);
  DefineCommand<StartAutoAcceptFriend_Request>(world, &TakeOverFriends,
                                               {.WaitsForAnswer = true, .Refused = Refusal::Unasked});
  RaiseWithAnswers<StartAutoAcceptFriend_Request>(world, &EventDelegate::FireAutoAcceptFriendResult);
  DefineCommand<ForceCleanReferredFriendSave_Request>(world, &TakeOver<ForceCleanReferredFriendSave_Response>,
                                                      {.Refused = Refusal::Unasked});
  RaiseWithAnswers<ForceCleanReferredFriendSave_Request>(world,
                                                         &EventDelegate::FireForceCleanedReferredFriendSave);
  DefineManager<ReferralNews>(world);
  DefineManager<ReferralProposals>(world);
  DefinePlayerFact(world, "mentor_id", [] {
    const auto& mentor = ReferralNews::Save().MentorProgress;
    return mentor ? AccountOf(*mentor) : NOT_AVAILABLE;
  });
  DefinePlayerFact(world, "recruit_ids", &Recruits);
  DefineSocialTab<ReferralPage>(world, SocialTab::Referral,
                                {.TextKey = "IDS_RAF_TAB",
                                 .Badges = {CallToActionId::Referral},
                                 .IsForChildren = false,
                                 .Switch = ReferralNews::SWITCH});
});

}  // namespace Zal
