#include "social/referral/referral_proposals.h"

#include <algorithm>

#include "base/values/units_of_time.h"
#include "commands/achievements/achievement_saves.h"
#include "commands/campaign/campaign_progression.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "events/battle_result_events.h"
#include "events/friend_events.h"
#include "events/reward_events.h"
#include "features/unlocks/free_screen.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "social/referral/referral_news.h"
#include "ui/popups/generic/popup_confirmation.h"

namespace Zal {

namespace {

// On this device.
std::string KeyOf(const char* what, ReferredFriendScenario occasion) {
  return std::to_string(RunningGame::Current().AccountId()) + "_" + what + std::to_string(int32_t(occasion));
}

bool CanInvite(const ReferredFriendConfig& settings) {
  const RunningGame& game = RunningGame::Current();
  return game.IsTutorialComplete() && !game.IsChild() && !game.IsSwitchedOff(ReferralNews::SWITCH) &&
         std::ssize(ReferralNews::Save().Recruits()) < settings.MaxMenteeCount &&
         NetworkTimer::GetServerTime() - PlayerSave::Instance().PlayerStatus->FirstLoginDate >=
             Orvex::MS_PER_DAY;
}

int64_t CompletedAchievements() {
  const auto& all = PlayerSave::Instance().Get<AchievementV2Save>().AchievementProgressMap;
  return std::ranges::count_if(
      all, [](const auto& entry) { return entry.second.Is(AchievementV2Progress::State::Complete); });
}

// Above the text.
std::string PictureOf(const std::string& name) {
  return name.empty() ? "" : "<size=150%><sprite=" + name + "></size>\n";
}

int64_t ClearedMissions() {
  return std::ssize(PlayerSave::Instance().Get<CampaignProgression>().GetClearedMissions());
}

}  // namespace

void ReferralProposals::OnCreated() {
  using enum ReferredFriendScenario;
  _listeners.Add(EventDelegate::SocialTabSelected, [this](SocialTab tab) {
    if (tab == SocialTab::Friendlist) Count(FriendTab);
  });
  _listeners.Add(EventDelegate::OpenInventory, [this] { Count(Inventory); });
  _listeners.Add(EventDelegate::RefreshLeaderboardEvent,
                 [this](const std::string&) { Count(TournamentLeaderboard); });
  _listeners.Add(EventDelegate::RewardCollectFinished, [this](const auto&...) {
    Consider(Achievement, CompletedAchievements());
    Consider(Campaign, ClearedMissions());
  });
}

void ReferralProposals::Count(ReferredFriendScenario occasion) {
  const std::string key = KeyOf("InvitationOccasion", occasion);
  const int64_t count = LocalDataManager::Instance().LoadLongEntry(key, 0) + 1;
  LocalDataManager::Instance().SaveSingleEntry(key, count);
  Consider(occasion, count);
}

void ReferralProposals::Consider(ReferredFriendScenario occasion, int64_t amount) {
  const auto settings = GetConfiguration<ReferredFriendConfig>();
  const auto proposal = settings ? settings->GetFriendTriggersByScenario(occasion) : nullptr;
  if (_isWaiting || !proposal || amount < proposal->TargetAmountForScenario || !CanInvite(*settings)) return;
  if (LocalDataManager::Instance().LoadBoolEntry(KeyOf("InvitationProposed", occasion), false)) return;
  _isWaiting = true;
  Start(Propose(proposal));
}

Engine::Routine ReferralProposals::Propose(Ptr<ReferredFriendTriggers> proposal) {
  co_await WaitForFreeScreen(3, &IsMapFree);
  _isWaiting = false;
  LocalDataManager::Instance().SaveSingleEntry(KeyOf("InvitationProposed", proposal->Scenario), true);
  const PopupConfirmation::Question question = {
      .Title = "loc:" + proposal->ReferralText1Loc,
      .Message = PictureOf(proposal->Image1Name) + PictureOf(proposal->Image2Name) +
                 "loc:" + proposal->ReferralText2Loc,
      .Confirm = [] { EventDelegate::FireOpenSocialTab(SocialTab::Referral); }};
  PopupConfirmation::Ask(question);
}

}  // namespace Zal
