#include "core/setup/setup.h"

#include "analytics/hub/analytics_utilities.h"
#include "base/values/dictionary.h"
#include "commands/achievements/achievement_messages.h"
#include "commands/framework/define_command.h"
#include "core/logging/log_wrapper.h"
#include "core/setup/definitions.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/achievements/legacy_achievements.h"
#include "events/achievement_events.h"
#include "features/achievements/achievement_list.h"
#include "features/achievements/achievement_notifications.h"
#include "features/rewards/collect.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

using State = AchievementV2Progress::State;

AchievementV2Save& Save() { return PlayerSave::Instance().Get<AchievementV2Save>(); }

void ShowBadge(const std::string& guid, bool isReady) {
  if (isReady)
    CallToActionHelper::DispatchAchievementClaimable(guid);
  else
    CallToActionHelper::RemoveAchievementClaimable(guid);
}

// --- The present ones

bool IsCollectable(const std::string& guid, const AchievementV2Progress& progress) {
  const auto achievement = DataLink<AchievementV2Data>(guid).GetNoWarning();
  if (!achievement) LogWrapper::LogError("No achievement found for guid: " + guid);
  return achievement && IsForPlayer(*achievement) && progress.Is(State::ReadyToCollect);
}

void Update(const AchievementsByGuid& changed) {
  Orvex::Dictionary<std::string, Ptr<AchievementV2Progress>> told;
  for (const auto& [guid, progress] : changed) {
    Save().AchievementProgressMap[guid] = progress;
    ShowBadge(guid, IsCollectable(guid, progress));
    told[guid] = New<AchievementV2Progress>(progress);
  }
  EventDelegate::FireAchievementsV2Updated(told);
}

void TakeOver(const GetAchievementV2List_Response& answer) {
  if (answer.AchievementMap) Update(*answer.AchievementMap);
}

void TakeOver(const UpdateAchievementV2_Response& event) {
  if (AchievementV2NotificationCenter::IsValid())
    AchievementV2NotificationCenter::Instance().Notice(event.ModifiedAchievements);
  Update(event.ModifiedAchievements);
}

void Report(const AchievementV2Data& achievement) {
  constexpr const char* CATEGORIES[] = {"other", "general", "battle", "map", "collection", "social", "none"};
  const auto visibility = achievement.VisibilityType.GetNoWarning();
  const std::string kind = achievement.IsLegacy ? "legacy" : visibility ? visibility->DevName : "na";
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::AchievementComplete,
                               {{"achievement_id", achievement.TitleKey},
                                {"achievement_guid", achievement.DevName},
                                {"achievement_category", CATEGORIES[size_t(achievement.SectionType)]},
                                {"achievement_type", kind}});
}

void TakeOver(const ClaimAchievementV2_Response& answer) {
  Update(answer.ModifiedAchievements);
  if (const auto achievement = DataLink<AchievementV2Data>(answer.AchievementGuid).GetNoWarning())
    Report(*achievement);
  Collect(answer, {.SortingLayer = "Popup"});
}

// --- The older ones

bool IsReached(const std::string& step, const AchievementProgress& progress) {
  const auto data = DataLink<AbstractAchievement>(step).GetNoWarning();
  return data && !progress.IsCollected && progress.CurrentProgress >= data->CompletionCap;
}

void Update(const AchievementStepsByGuid& changed) {
  Orvex::Dictionary<std::string, Ptr<AchievementProgress>> told;
  for (const auto& [guid, progress] : changed) {
    PlayerSave::Instance().Get<AchievementProgressSave>().Steps[guid] = progress;
    ShowBadge(guid, IsReached(guid, progress));
    told[guid] = New<AchievementProgress>(progress);
  }
  EventDelegate::FireAchievementSaveUpdatedEvent(told);
}

void TakeOver(const GetAchievementList_Response& answer) {
  if (answer.AchievementMap) Update(*answer.AchievementMap);
}

void TakeOver(const UpdateAchievement_Response& event) { Update(event.ModifiedAchievements); }

void TakeOver(const ClaimAchievement_Response& answer) {
  Update(answer.ModifiedAchievements);
  Collect(answer, {.SortingLayer = "Popup"});
}

}  // namespace

const Setup ACHIEVEMENTS([](Engine::World& world) {
  DefineCommand<GetAchievementV2List_Request>(world, &TakeOver);
  DefineCommand<GetAchievementList_Request>(world, &TakeOver);
  DefineCommand<ClaimAchievementV2_Request>(world, &TakeOver);
  DefineCommand<ClaimAchievement_Request>(world, &TakeOver);
  DefinePush<UpdateAchievementV2_Response>(world, &TakeOver);
  DefinePush<UpdateAchievement_Response>(world, &TakeOver);
  FetchAtStartUp<GetAchievementV2List_Request>(world);
  FetchAtStartUp<GetAchievementList_Request>(world);
  DefineManager<AchievementV2NotificationCenter>(world);
  Answer<&RunningGame::IsAchievementUnlocked>([](const std::string& guid) {
    const AchievementV2Progress* const progress = Save().Find(guid);
    return progress && !progress->Is(State::Invalid);
  });
});

}  // namespace Zal
