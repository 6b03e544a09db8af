#include "core/setup/setup.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/firebase_analytics_manager.h"
#include "base/values/text.h"
#include "commands/achievements/achievement_messages.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "data/manager/data_manager.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/achievements/legacy_achievements.h"
#include "events/achievement_events.h"
#include "features/achievements/achievement_notifications.h"
#include "features/achievements/achievement_progress.h"
#include "features/rewards/collect.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

using State = AchievementV2Progress::State;

// --- The present ones

// Later than at the start, it may be the first to tell what he has reached.
void TakeOver(const GetAchievementV2List_Response& answer) {
  if (!answer.AchievementMap) return;
  const bool isKnown = !PlayerSave::Instance().Get<AchievementV2Save>().AchievementProgressMap.empty();
  if (isKnown) return UpdateAchievements(*answer.AchievementMap);
  TakeOverAchievements(*answer.AchievementMap);
}

void TakeOver(const UpdateAchievementV2_Response& event) { UpdateAchievements(event.ModifiedAchievements); }

void Report(const AchievementV2Data& achievement) {
  constexpr const char* CATEGORIES[] = {"other", "general", "battle", "map", "collection", "social", "none"};
  const auto visibility = achievement.VisibilityType.GetNoWarning();
  const std::string kind = achievement.IsLegacy ? "legacy" : visibility ? visibility->DevName : "na";
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::AchievementComplete,
                               {{"achievement_id", achievement.TitleKey},
                                {"achievement_guid", achievement.DevName},
                                {"achievement_category", CATEGORIES[size_t(achievement.SectionType)]},
                                {"achievement_type", Orvex::ToLower(kind)}});
}

void TakeOver(const ClaimAchievementV2_Response& answer) {
  UpdateAchievements(answer.ModifiedAchievements);
  if (const auto achievement = DataLink<AchievementV2Data>(answer.AchievementGuid).GetNoWarning()) {
    Report(*achievement);
    AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::PlayerCurrentAchievementId,
                                        achievement->DevName);
  }
  EventDelegate::FireAchievementV2Claimed(answer);
  Collect(answer);
}

// --- The older ones

void TakeOver(const GetAchievementList_Response& answer) {
  if (answer.AchievementMap) UpdateAchievements(*answer.AchievementMap);
}

// Each step once: when its progress reaches what it takes.
void ReportReached(const AchievementStepsByGuid& changed) {
  const AchievementStepsByGuid& before = PlayerSave::Instance().Get<AchievementProgressSave>().Steps;
  for (const auto& chain : DataManager::Instance().GetAllAchievementGroupDatas()) {
    for (size_t i = 0; i < chain->AchievementList.size(); i++) {
      const auto& step = chain->AchievementList[i];
      const auto now = changed.find(step.Guid), former = before.find(step.Guid);
      const auto data = now == changed.end() ? nullptr : step.GetNoWarning();
      if (!data) continue;
      const int32_t cap = data->CompletionCap;
      const bool wasReached = former != before.end() && former->second.CurrentProgress >= cap;
      if (!wasReached && now->second.CurrentProgress >= cap)
        FirebaseAnalyticsManager::LogEvent(
            "unlock_achievement", {{"achievement_id", chain->DevName + "_" + std::to_string(i + 1)}});
    }
  }
}

void TakeOver(const UpdateAchievement_Response& event) {
  ReportReached(event.ModifiedAchievements);
  UpdateAchievements(event.ModifiedAchievements);
}

void TakeOver(const ClaimAchievement_Response& answer) {
  UpdateAchievements(answer.ModifiedAchievements);
  EventDelegate::FireAchievementClaimed(answer);
  EventDelegate::FireAchievementTrackerCelebrateAnimationFinished(answer.AchievementGuid);
  Collect(answer);
}

}  // namespace

const Setup ACHIEVEMENTS([](Engine::World& world) {
  DefineCommand<GetAchievementV2List_Request>(world, &TakeOver);
  RaiseWithAnswers<GetAchievementV2List_Request>(world, &EventDelegate::FireAchievementV2MapRetrieved);
  DefineCommand<GetAchievementList_Request>(world, &TakeOver);
  RaiseWithAnswers<GetAchievementList_Request>(world, &EventDelegate::FireAchievementMapRetrieved);
  DefineCommand<ClaimAchievementV2_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefineCommand<ClaimAchievement_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefinePush<UpdateAchievementV2_Response>(world, &TakeOver);
  DefinePush<UpdateAchievement_Response>(world, &TakeOver);
  FetchAtStartUp<GetAchievementV2List_Request>(world);
  FetchAtStartUp<GetAchievementList_Request>(world, StartUpSave::MayFail);
  DefineManager<AchievementV2NotificationCenter>(world);
  Answer<&RunningGame::IsAchievementUnlocked>([](const std::string& guid) {
    const AchievementV2Progress* const progress = PlayerSave::Instance().Get<AchievementV2Save>().Find(guid);
    return progress && !progress->Is(State::Invalid);
  });
});

}  // namespace Zal
