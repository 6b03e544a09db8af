#include "core/setup/setup.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "commands/framework/define_command.h"
#include "commands/growth_guide/guide_messages.h"
#include "core/setup/definitions.h"
#include "data/framework/assets_manager.h"
#include "events/mission_events.h"
#include "features/growth_guide/growth_guide_manager.h"
#include "features/growth_guide/popup_action_with_image.h"
#include "features/growth_guide/popup_growth_guide.h"
#include "features/rewards/collect.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

template <class Answer>
void TakeOverSave(const Answer& answer) {
  GrowthGuideManager::Replace(answer.Save);
}

// A mission is done as soon as its aim is reached, whenever the player takes the reward.
void ReportDone(const std::string& mission) {
  const auto track = GrowthGuideManager::Track();
  auto* const save = GrowthGuideManager::TrackSave();
  for (size_t i = 0; track && save && i < track->DayList.size(); i++) {
    const std::string& guid = track->DayList[i].Guid;
    auto* const progress = save->GrowthGuideDaySaves.Find(guid);
    const auto day = track->DayList[i].GetNoWarning();
    if (!day || !progress || !progress->GrowthGuideMissionProgresses.Find(mission)) continue;
    // Another choice takes the place of a first one whose record isn't valid.
    const bool isFallback = std::ranges::any_of(day->DayMissions, [&mission](const auto& choice) {
      const auto missions = choice.GetNoWarning();
      return missions && missions->GetIndexOfMission(DataLink<GGMissionData>(mission)) > 0;
    });
    const AssetsManager& assets = AssetsManager::Instance();
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::GrowthGuideMissionComplete,
                                 {{"gg_day_id", guid},
                                  {"gg_day_name", assets.GetNameFor(guid)},
                                  {"day_number", int32_t(i + 1)},
                                  {"nb_of_missions", int32_t(day->DayMissions.size())},
                                  {"mission_id", mission},
                                  {"mission_name", assets.GetNameFor(mission)},
                                  {"is_fallback", isFallback}},
                                 ServiceKind::AV2);
  }
}

// A mission that asks nobody to collect it may have been the last one. Otherwise the server reports it with the reward.
void ReportEnds(const UpdateGGMissions_Response& event) {
  const auto track = GrowthGuideManager::Track();
  const auto* const save = GrowthGuideManager::TrackSave();
  const AssetsManager& assets = AssetsManager::Instance();
  bool hasDayEnded = false;
  for (size_t i = 0; track && save && i < track->DayList.size(); i++) {
    const std::string& guid = track->DayList[i].Guid;
    const auto* const day = save->GrowthGuideDaySaves.Find(guid);
    const bool hasEnded =
        day && day->IsComplete() && std::ranges::any_of(event.ModifiedMissions, [day](const auto& mission) {
          return mission.second.Is(MissionProgress::State::Complete) &&
                 day->GrowthGuideMissionProgresses.Contains(mission.first);
        });
    if (!hasEnded) continue;
    hasDayEnded = true;
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::GrowthGuideDayComplete,
                                 {{"gg_day_id", guid},
                                  {"gg_day_name", assets.GetNameFor(guid)},
                                  {"day_number", int32_t(i + 1)},
                                  {"nb_of_missions", int32_t(day->GrowthGuideMissionProgresses.size())}},
                                 ServiceKind::AV2);
  }
  if (!hasDayEnded || !GrowthGuideManager::IsComplete()) return;
  const std::string id = GrowthGuideManager::TrackGuid();
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::GrowthGuideComplete,
                               {{"gg_track_id", id},
                                {"gg_track_name", assets.GetNameFor(id)},
                                {"nb_of_days", int32_t(save->GrowthGuideDaySaves.size())},
                                {"type_player", std::string("New Player")}},
                               ServiceKind::AV2);
}

void TakeOver(const UpdateGrowthGuide_Response& answer) {
  TakeOverSave(answer);
  if (answer.Save) EventDelegate::FireUpdateGrowthGuideDayTimerEvent(*answer.Save);
}

void TakeOver(const UpdateGGMissions_Response& event) {
  PlayerSave::Instance().Get<GrowthGuideSave>().Update(event.ModifiedMissions);
  for (const auto& [mission, progress] : event.ModifiedMissions)
    if (progress.Is(MissionProgress::State::ReadyToCollect) || progress.Is(MissionProgress::State::Complete))
      ReportDone(mission);
  ReportEnds(event);
  EventDelegate::FireGrowthGuideMissionsUpdatedEvent(event.ModifiedMissions);
  EventDelegate::FireGrowthGuideSaveUpdatedEvent();
}

// What a mission brings stands beside it. A milestone's reward is shown over the guide.
void TakeOver(const CollectGrowthGuideMission_Response& answer) {
  GrowthGuideManager::Replace(answer.Save);
  const Reward::Rewards rewards = Collect(answer, {.Origin = {.WasListed = true}});
  EventDelegate::FireCollectGrowthGuideMissionRewardsEvent(answer.TrackGuid, answer.DayGuid,
                                                           answer.MissionGuids, rewards);
}

void TakeOver(const CollectGrowthGuideMilestoneReward_Response& answer) {
  GrowthGuideManager::Replace(answer.Save);
  const Reward::Rewards rewards = Collect(answer);
  EventDelegate::FireCollectGrowthGuideMilestoneRewardEvent(answer.TrackGuid, answer.RewardIndex, rewards);
}

}  // namespace

const Setup GROWTH_GUIDE([](Engine::World& world) {
  DefineCommand<GetGrowthGuideSave_Request>(world, &TakeOverSave<GetGrowthGuideSave_Response>);
  DefineCommand<UpdateGrowthGuide_Request>(world, &TakeOver);
  DefinePush<UpdateGGMissions_Response>(world, &TakeOver);
  DefineCommand<CollectGrowthGuideMission_Request>(world, &TakeOver,
                                                   {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  RaiseWithRefusals<CollectGrowthGuideMission_Request>(
      world, &EventDelegate::FireCollectGrowthGuideMissionRewardsFailedEvent);
  DefineCommand<CollectGrowthGuideMilestoneReward_Request>(
      world, &TakeOver, {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  RaiseWithRefusals<CollectGrowthGuideMilestoneReward_Request>(
      world, &EventDelegate::FireCollectGrowthGuideRewardFailedEvent);
  FetchAtStartUp<GetGrowthGuideSave_Request>(world, StartUpSave::MayFail);
  DefineManager<GrowthGuideManager>(world);
  DefinePopup<PopupActionWithImage>(world);
  DefinePopup<PopupGrowthGuide>(world);
  DefineMapButton(world, MapButtonPlace::Guide,
                  {.TextKey = "IDS_GUIDE",
                   .Badges = {CallToActionId::GrowthGuide},
                   .Open = &PopupGrowthGuide::Open,
                   .IsThere = &GrowthGuideManager::IsOpen});
});

}  // namespace Zal
