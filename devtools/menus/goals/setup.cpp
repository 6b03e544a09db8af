#include "core/setup/setup.h"

#include "commands/achievements/achievement_messages.h"
#include "commands/battle_pass/battle_pass_messages.h"
#include "commands/growth_guide/guide_messages.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/menus/goals/goal_menus.h"
#include "events/cheat_events.h"
#include "events/mission_events.h"
#include "features/achievements/achievement_progress.h"
#include "features/battle_pass/battle_pass_manager.h"
#include "features/growth_guide/growth_guide_manager.h"
#include "features/login_calendar/login_calendar_manager.h"
#include "features/missions/mission_answers.h"

namespace Zal {

namespace {

template <class... Requests>
void DefineMissionCheats(Engine::World& world) {
  (DefineCheat<Requests>(world, [](const CheatMissionV2Progress_Response& answer) { TakeOver(answer); }),
   ...);
}
template <class... Requests>
void DefineGuideCheats(Engine::World& world) {
  (DefineCheat<Requests>(
       world, [](const CheatGrowthGuide_Response& answer) { GrowthGuideManager::Replace(answer.Save); }),
   ...);
}
void TakeOverGuideMission(const CheatProgressGGMissions_Request& request,
                          const CheatGrowthGuide_Response& answer) {
  GrowthGuideManager::Replace(answer.Save);
  EventDelegate::FireGrowthGuideCheatMissionProgressUpdatedEvent(request.MissionGuid);
}
void TellDayTimer(const Ptr<CheatGrowthGuide_Response>& answer) {
  if (answer->Save) EventDelegate::FireUpdateGrowthGuideDayTimerEvent(*answer->Save);
}
void TakeOverAchievementProgress(const CheatAchievementV2Progress_Response& answer) {
  if (!answer.AchievementMap) return;
  UpdateAchievements(*answer.AchievementMap);
  Orvex::Dictionary<std::string, Ptr<AchievementV2Progress>> told;
  for (const auto& [guid, progress] : *answer.AchievementMap)
    told[guid] = New<AchievementV2Progress>(progress);
  EventDelegate::FireCheatAchievementV2ProgressChanged(told);
}

template <class... Requests>
void DefinePassCheats(Engine::World& world) {
  (DefineCheat<Requests>(
       world, [](const typename Requests::ResponseType& answer) { BattlePassManager::Replace(answer.Save); }),
   ...);
}

}  // namespace

const Setup GOAL_MENUS([](Engine::World& world) {
  DefineDebugMenu(world, DebugMenuId::MissionV2, &ShowMissionMenu);
  DefineMissionCheats<CheatMissionV2Progress_Request, CheatMissionV2ResetRerolls_Request,
                      CheatMissionV2AdjustStreakStep_Request, CheatMissionV2AdjustTimePeriodRefresh_Request>(
      world);
  DefineDebugMenu(world, DebugMenuId::AchievementsV2, &ShowAchievementMenu);
  DefineCheat<CheatAchievementV2Progress_Request>(world, &TakeOverAchievementProgress);
  DefineDebugMenu(world, DebugMenuId::GrowthGuide, &ShowGrowthGuideMenu);
  DefineGuideCheats<CheatCompleteAllMissions_Request, CheatResetGrowthGuide_Request,
                    CheatUpdateGrowthGuideMilestoneProgress_Request, CheatAdvanceGrowthGuideDay_Request>(
      world);
  DefineCheat<CheatProgressGGMissions_Request>(world, &TakeOverGuideMission);
  RaiseWithAnswers<CheatResetGrowthGuide_Request>(world, &EventDelegate::FireForceRebuildGrowthGuideEvent);
  RaiseWithAnswers<CheatAdvanceGrowthGuideDay_Request>(world, &TellDayTimer);
  DefineDebugMenu(world, DebugMenuId::BattlePass, &ShowBattlePassMenu);
  DefinePassCheats<Cheat_AdjustBattlePassProgress_Request, Cheat_ResetBattlePassProgress_Request,
                   Cheat_SetPaidBattlePassOwnership_Request,
                   Cheat_SetGrandPremiumBattlePassOwnership_Request>(world);
  DefineDebugMenu(world, DebugMenuId::DailyLogin, &ShowDailyLoginMenu);
  DefineDebugMenu(world, DebugMenuId::LoginCalendar, &ShowLoginCalendarMenu);
  DefineCheat<CheatModifyLoginCalendarSave_Request>(world,
                                                    [](const CheatModifyLoginCalendarSave_Response& answer) {
                                                      if (answer.Save)
                                                        LoginCalendarManager::Replace(*answer.Save);
                                                    });
});

}  // namespace Zal
