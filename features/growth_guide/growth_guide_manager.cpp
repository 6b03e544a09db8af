#include "features/growth_guide/growth_guide_manager.h"

#include <limits>

#include "commands/framework/ask.h"
#include "commands/growth_guide/guide_messages.h"
#include "core/logging/log_handler.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "events/mission_events.h"
#include "events/player_events.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

// Looks through all of it, and says what is wrong, once for each state of the data.
bool IsConfigValid() {
  struct Checked {
    std::optional<Ptr<GrowthGuideConfig>> Config;
    bool IsValid = false;
  };
  Checked& checked = Engine::World::Current().Get<Checked>();
  const auto config = GetConfiguration<GrowthGuideConfig>();
  if (checked.Config == config) return checked.IsValid;
  checked.Config = config;
  checked.IsValid = config && config->IsValid();
  static const LogLayer& logger = LogHandler::GetLogger("ZAL.GrowthGuide");
  if (!checked.IsValid) logger.LogError(config ? "Growth Guide config is invalid" : "Growth Guide is NULL");
  return checked.IsValid;
}

}  // namespace

std::string GrowthGuideManager::TrackGuid() {
  const auto config = GetConfiguration<GrowthGuideConfig>();
  return config && !config->TrackList.empty() ? config->TrackList.front().Guid : "";
}

Ptr<GGTrackData> GrowthGuideManager::Track() { return DataLink<GGTrackData>(TrackGuid()).GetNoWarning(); }

GrowthGuideTrackSave* GrowthGuideManager::TrackSave() {
  return PlayerSave::Instance().Get<GrowthGuideSave>().FindTrack(TrackGuid());
}

bool GrowthGuideManager::IsComplete() {
  const auto* const save = TrackSave();
  return save && save->IsComplete(NetworkTimer::GetServerTime());
}

bool GrowthGuideManager::HasCollectedMission() {
  const auto* const save = TrackSave();
  return save && save->GGMissionsCompleted > 0;
}

bool GrowthGuideManager::IsSwitchedOff() { return RunningGame::Current().IsSwitchedOff("growth_guide"); }

bool GrowthGuideManager::IsOpen() {
  const bool isUnlocked =
      UnlockManager::IsValid() && UnlockManager::Instance().IsUnlocked(Unlockable::GrowthGuide);
  if (!isUnlocked || IsSwitchedOff() || !IsConfigValid()) return false;
  const auto track = Track();
  const auto* const save = TrackSave();
  if (!track || !save) return false;
  const auto milestones = track->MilestoneData.GetNoWarning();
  return !IsComplete() || (milestones && save->HasUncollectedMilestoneReward(*milestones));
}

void GrowthGuideManager::Replace(const std::optional<GrowthGuideSave>& save) {
  if (!save) return;
  PlayerSave::Instance().Set(*save);
  EventDelegate::FireGrowthGuideSaveUpdatedEvent();
}

// --- Its life

void GrowthGuideManager::OnEnabled() {
  _listeners.Add(EventDelegate::UnlockedEvent, [](Unlockable feature) {
    if (feature == Unlockable::GrowthGuide) Ask(GetGrowthGuideSave_Request()).Forget();
  });
  _listeners.Add(EventDelegate::StartUpdateGrowthGuideSaveEvent, [] {
    if (TrackSave()) Ask(UpdateGrowthGuide_Request()).Forget();
  });
  _listeners.Add(EventDelegate::GrowthGuideSaveUpdatedEvent, this, &GrowthGuideManager::Refresh);
}

void GrowthGuideManager::Refresh() {
  _untilNextDay.reset();
  const auto* const save = TrackSave();
  const int64_t now = NetworkTimer::GetServerTime();
  int64_t next = std::numeric_limits<int64_t>::max();
  for (const auto& [_, day] : save ? save->GrowthGuideDaySaves : decltype(save->GrowthGuideDaySaves)())
    if (!day.IsUnlocked(now)) next = std::min(next, day.DayUnlockTimer);
  if (next != std::numeric_limits<int64_t>::max()) _untilNextDay = NetworkTimer::CreateFromTimestamp(next);
  const auto track = Track();
  const auto milestones = track ? track->MilestoneData.GetNoWarning() : nullptr;
  CallToActionHelper::ShowGrowthGuideReward(
      save && (save->HasUncollectedMissionReward() ||
               (milestones && save->HasUncollectedMilestoneReward(*milestones))));
}

void GrowthGuideManager::OnFrame() {
  if (!_untilNextDay || !_untilNextDay->IsDone()) return;
  _untilNextDay.reset();
  Ask(UpdateGrowthGuide_Request()).Forget();
}

}  // namespace Zal
