#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/growth_guide/guide_messages.h"
#include "core/setup/definitions.h"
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

void TakeOver(const UpdateGGMissions_Response& event) {
  PlayerSave::Instance().Get<GrowthGuideSave>().Update(event.ModifiedMissions);
  EventDelegate::FireGrowthGuideSaveUpdatedEvent();
}

// It is shown over the guide, where he collects it.
template <class Answer>
void TakeOverReward(const Answer& answer) {
  GrowthGuideManager::Replace(answer.Save);
  Collect(answer, {.SortingLayer = "Popup"});
}

}  // namespace

const Setup GROWTH_GUIDE([](Engine::World& world) {
  DefineCommand<GetGrowthGuideSave_Request>(world, &TakeOverSave<GetGrowthGuideSave_Response>);
  DefineCommand<UpdateGrowthGuide_Request>(world, &TakeOverSave<UpdateGrowthGuide_Response>);
  DefinePush<UpdateGGMissions_Response>(world, &TakeOver);
  DefineCommand<CollectGrowthGuideMission_Request>(world, &TakeOverReward<CollectGrowthGuideMission_Response>,
                                                   {.WaitsForAnswer = true});
  DefineCommand<CollectGrowthGuideMilestoneReward_Request>(
      world, &TakeOverReward<CollectGrowthGuideMilestoneReward_Response>, {.WaitsForAnswer = true});
  FetchAtStartUp<GetGrowthGuideSave_Request>(world);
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
