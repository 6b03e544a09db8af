#include "features/achievements/achievement_progress.h"

#include "base/values/dictionary.h"
#include "core/logging/log_wrapper.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/achievements/legacy_achievements.h"
#include "events/achievement_events.h"
#include "features/achievements/achievement_list.h"
#include "features/achievements/achievement_notifications.h"
#include "session/player/player_save.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

using Engine::New;

namespace {

AchievementV2Save& Save() { return PlayerSave::Instance().Get<AchievementV2Save>(); }

void ShowBadge(const std::string& guid, bool isReady) {
  if (isReady)
    CallToActionHelper::DispatchAchievementClaimable(guid);
  else
    CallToActionHelper::RemoveAchievementClaimable(guid);
}

bool IsCollectable(const std::string& guid, const AchievementV2Progress& progress) {
  const auto achievement = DataLink<AchievementV2Data>(guid).GetNoWarning();
  if (!achievement) LogWrapper::LogError("No achievement found for guid: " + guid);
  return achievement && IsForPlayer(*achievement) &&
         progress.Is(AchievementV2Progress::State::ReadyToCollect);
}

bool IsReached(const std::string& step, const AchievementProgress& progress) {
  const auto data = DataLink<AbstractAchievement>(step).GetNoWarning();
  return data && !progress.IsCollected && progress.CurrentProgress >= data->CompletionCap;
}

}  // namespace

void UpdateAchievements(const AchievementsByGuid& changed) {
  if (AchievementV2NotificationCenter::IsValid()) AchievementV2NotificationCenter::Instance().Notice(changed);
  TakeOverAchievements(changed);
}

void TakeOverAchievements(const AchievementsByGuid& all) {
  Orvex::Dictionary<std::string, Ptr<AchievementV2Progress>> told;
  for (const auto& [guid, progress] : all) {
    Save().AchievementProgressMap[guid] = progress;
    ShowBadge(guid, IsCollectable(guid, progress));
    told[guid] = New<AchievementV2Progress>(progress);
  }
  EventDelegate::FireAchievementsV2Updated(told);
}

void UpdateAchievements(const AchievementStepsByGuid& changed) {
  Orvex::Dictionary<std::string, Ptr<AchievementProgress>> told;
  for (const auto& [guid, progress] : changed) {
    PlayerSave::Instance().Get<AchievementProgressSave>().Steps[guid] = progress;
    ShowBadge(guid, IsReached(guid, progress));
    told[guid] = New<AchievementProgress>(progress);
  }
  EventDelegate::FireAchievementSaveUpdatedEvent(told);
  EventDelegate::FireAchievementsUpdated(told);
}

}  // namespace Zal
