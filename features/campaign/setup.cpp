#include "core/setup/setup.h"

#include "analytics/reports/reports.h"
#include "commands/campaign/get_campaign_progression.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "events/campaign_events.h"
#include "features/campaign/campaign_manager.h"
#include "features/campaign/campaign_map_scene_strategy.h"
#include "features/campaign/campaign_memory.h"
#include "features/campaign/popup_campaign_celebration.h"
#include "features/campaign/popup_campaign_course.h"
#include "features/campaign/popup_campaign_objective.h"
#include "features/campaign/popup_go_to_campaign.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"
#include "session/states/node_map_states.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

namespace {

// In chapters of a difficulty.
struct Won {
  int32_t Missions = 0, SpecialObjectives = 0;
};
Won CountWon(CampaignData::Difficulty difficulty) {
  Won won;
  const auto& progress = PlayerSave::Instance().Get<CampaignProgression>();
  const CampaignStates states(progress);
  for (const std::string& mission : progress.GetClearedMissions()) {
    const auto chapter = states.Campaign().GetChapterDataLink(mission).GetNoWarning();
    if (!chapter || chapter->ChapterDifficulty != difficulty) continue;
    won.Missions++;
    won.SpecialObjectives +=
        int32_t(progress.GetCampaignMissionProgression(mission)->CompletedSpecialObjectives.size());
  }
  return won;
}

void DefineFacts(Engine::World& world, const std::string& name, CampaignData::Difficulty difficulty) {
  DefinePlayerFact(world, "nb_" + name + "_missions_completed",
                   [difficulty] { return CountWon(difficulty).Missions; });
  DefinePlayerFact(world, "nb_" + name + "_special_objectives_completed",
                   [difficulty] { return CountWon(difficulty).SpecialObjectives; });
}

void TakeOver(const Ptr<GetCampaignProgression_Response>& answer) {
  const bool isThere = answer && answer->Ok && answer->Progression;
  PlayerSave::Instance().Set(isThere ? *answer->Progression : CampaignProgression());
  EventDelegate::FireCampaignProgressionBootstrapReceivedEvent();
}

}  // namespace

const Setup CAMPAIGN([](Engine::World& world) {
  DefineCommand<GetCampaignProgression_Request>(world, &TakeOver);
  FetchAtStartUp<GetCampaignProgression_Request>(world, StartUpSave::MayFail);
  DefineManager<CampaignManager>(world);
  DefineNodeMap<CampaignMapSceneStrategy>(world, GameState::CampaignMap);
  CampaignMap_State::GetSceneName = [] { return CampaignManager::Instance().GetSceneName(); };
  DefinePopup<PopupCampaignObjective>(world);
  DefinePopup<PopupCampaignCourse>(world);
  DefinePopup<PopupCampaignCelebration>(world);
  DefinePopup<PopupDailyMissionGoToCampaignConfirmation>(world);
  DefineFacts(world, "starter", CampaignData::Difficulty::Friendly);
  DefineFacts(world, "intermediate", CampaignData::Difficulty::Beginner);
  Answer<&RunningGame::IsChapterCleared>(
      [](const std::string& chapter) { return CampaignManager::States().IsChapterCleared(chapter); });
  Answer<&RunningGame::GoesToCampaignUnasked>(&CampaignMemory::GoesToCampaignUnasked);
});

}  // namespace Zal
