#include "social/alliance_missions/guild_mission_manager.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_provider.h"
#include "social/alliance_missions/popup_guild_missions.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

// The alliance whose missions he has seen last, and until when those last.
std::string KeyOfSeen() { return OwnKey("SeenGuildMissions"); }

Ptr<TierTrack> FindIn(const GuildMissionManager::Tracks& tracks, const std::string& key) {
  const auto track = std::ranges::find(tracks, key, [](const auto& one) { return one->Key; });
  return track == tracks.end() ? nullptr : *track;
}

}  // namespace

Ptr<TierTrack> GuildMissionManager::Find(const std::string& key) const { return FindIn(_all, key); }

void GuildMissionManager::OnEnabled() {
  _listeners.Add(EventDelegate::GuildStatusChanged, [this](EventDelegate::GuildStatus) { FollowGuild(); });
  _listeners.Add(EventDelegate::GuildInformationChanged, this, &GuildMissionManager::FollowGuild);
  _listeners.Add(EventDelegate::SceneSelected, [](MainMenuScene scene, bool, const std::string& entryPoint) {
    if (scene == MainMenuScene::Guild && entryPoint == "MissionStart") PopupGuildMissions::Open();
  });
  FollowGuild();
}

// What he knows of another alliance's goes at once.
void GuildMissionManager::FollowGuild() {
  const int64_t guildId = GuildProvider::IsValid() ? GuildProvider::Instance().GuildId() : 0;
  if (std::exchange(_guildId, guildId) == guildId) return;
  CallToActionHelper::ClearCategory(CallToActionId::GuildMissions);
  _untilNext = 0;
  TakeOver({});
}

void GuildMissionManager::OnFrame() {
  _untilNext -= GetWorld().Clock.UnscaledDelta();
  if (_guildId == 0 || _untilNext > 0) return;
  _untilNext = WAIT_TO_CHECK_FOR_NEW_GM;
  Ask(GetGuildMissionList_Request()).Forget();
}

void GuildMissionManager::TakeOver(const GuildMissionsChanged& missions) {
  Tracks former = std::exchange(_all, {});
  _old.clear(), _current.clear();
  // Each week has missions of its own.
  if (std::exchange(_nextGenerationTime, missions.NextGenerationTime) != missions.NextGenerationTime)
    former.clear();
  for (const auto& [key, progress] : missions.Tracks) {
    const Ptr<TierTrack> track = TierTrack::Make(key, progress);
    if (!track) continue;
    _all.push_back(track);
    if (track->IsTierTrackCollected()) continue;
    if (!track->IsOld) _current.push_back(track);
    if (track->IsOld && track->Tiers[0]->Progress.IsCompletedTier) _old.push_back(track);
  }
  ShowBadges(former);
  EventDelegate::FireGuildMissionListUpdated();
}

void GuildMissionManager::OnUpgraded(const std::string& trackKey, RewardCollection rewards) {
  Upgraded.Raise(trackKey);
  Start(ShowLater(std::move(rewards)));
}

Engine::Routine GuildMissionManager::ShowLater(RewardCollection rewards) {
  const InputBlock wait("Guild mission tier being upgraded");
  co_await Engine::UnscaledSeconds(UPGRADE_SECONDS);
  RewardCollectController::Instance().CollectRewards(std::move(rewards));
}

void GuildMissionManager::OnClaimRefused() {
  EventDelegate::TellFailure();
  Refresh();
}

void GuildMissionManager::RememberAsSeen() const {
  CallToActionHelper::ClearCategoryOfLevel(CallToActionId::GuildMissions,
                                           CallToAction::LevelType::CallToAction);
  if (!_current.empty() && !IsOldWeek())
    LocalDataManager::Instance().SaveListEntry(KeyOfSeen(), std::vector{_guildId, _nextGenerationTime});
}

void GuildMissionManager::ShowBadges(const Tracks& former) const {
  using State = GuildMission::GuildMissionState;
  const bool areSeen = LocalDataManager::Instance().LoadLongListEntry(KeyOfSeen()) ==
                       std::vector{_guildId, _nextGenerationTime};
  CallToActionHelper::ClearCategoryOfLevel(CallToActionId::GuildMissions,
                                           CallToAction::LevelType::Collectable);
  for (const auto& track : Shown()) {
    const Ptr<Tier>& tier = track->ActiveTier();
    for (const GuildMission& mission : tier->Missions) {
      const std::string title = mission.Objective ? mission.Objective->Title : "";
      if (mission.State() == State::ReadyToCollect)
        CallToActionHelper::DispatchCompletedGuildMission(track->Key + title);
      if (mission.State() == State::Progress && !track->IsOld && !areSeen && !FindIn(former, track->Key))
        CallToActionHelper::DispatchNewGuildMission(title);
    }
    if (tier->State() == Tier::GuildTierState::ReadyToCollect)
      CallToActionHelper::DispatchCompletedGuildMission(track->Key + tier->Progress.TierGuid);
  }
}

}  // namespace Zal
