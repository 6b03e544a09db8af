#include "core/setup/setup.h"

#include "commands/campaign/campaign_developer_messages.h"
#include "commands/isles/isle_messages.h"
#include "commands/tours/tour_messages.h"
#include "devtools/framework/cheat.h"
#include "devtools/framework/debug_factory.h"
#include "devtools/menus/roads/road_menus.h"
#include "events/campaign_events.h"
#include "events/cheat_events.h"
#include "events/game_state_events.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"

namespace Zal {

namespace {

using Engine::New;

// The player may be looking at it.
void RebuildMap(GameState state) {
  if (IsAt(state)) EventDelegate::FireNodeMapLoadingEndedEvent();
}

void TakeOver(const ChangedCampaign_Response& answer) {
  if (!answer.Progression) return;
  const auto former = New<CampaignProgression>(PlayerSave::Instance().Get<CampaignProgression>());
  PlayerSave::Instance().Set(*answer.Progression);
  EventDelegate::FireCampaignProgressionReceivedEvent(former, answer.Progression);
  RebuildMap(GameState::CampaignMap);
}

void TakeOver(const CheatTour_Response& answer) {
  if (answer.Save) PlayerSave::Instance().Set(*answer.Save);
  EventDelegate::FireTourSaveRetrieved(New<TourSave>(PlayerSave::Instance().Get<TourSave>()));
  RebuildMap(GameState::TourMap);
}

void TakeOver(const IOTSave_Response& answer) {
  if (answer.Save) PlayerSave::Instance().Set(*answer.Save);
  EventDelegate::FireIOTSaveRetrieved(New<IOTSave>(PlayerSave::Instance().Get<IOTSave>()));
}

// --- What the hub tells of it

void TellOfObjectives(const Ptr<CheatCompleteCampaignSpecialObjectives_Response>& answer) {
  EventDelegate::FireCheatCompleteCampaignSpecialObjectives(answer->Result);
}

template <auto RAISE>
void TellOfTour(const Ptr<CheatTour_Response>& answer) {
  if (HasSucceeded(answer) && answer->Save) RAISE(*answer);
}
void TellOfHealth(const CheatTour_Response& answer) {
  EventDelegate::FireCheatUpdateTourHpStateEvent(New<TourSave>(*answer.Save),
                                                 answer.IsCreatureOpponentUpdate);
}
void TellOfBattles(const CheatTour_Response& answer) {
  EventDelegate::FireCheatUpdateTourNodeProgressEvent(New<TourSave>(*answer.Save));
}

void TellOfIsle(const Ptr<IOTSave_Response>& answer) {
  if (HasSucceeded(answer) && answer->Save)
    EventDelegate::FireCheatUpdateIOTSaveEvent(New<IOTSave>(*answer->Save));
}
void TakeOverNode(const CheatIotSetNodeState_Request& request, const IOTSave_Response& answer) {
  TakeOver(answer);
  if (answer.Save) EventDelegate::FireForceUpdateNodeEvent(request.NodeGuid, request.NodeState);
}
void TakeOverReset(const CheatResetIOTProgress_Request& request, const IOTSave_Response& answer) {
  TakeOver(answer);
  if (!answer.Save) return;
  if (request.ResetType == CheatResetIOTProgress_Request::TICKETS) {
    EventDelegate::FireCheatIOTResetTicketEvent();
  } else {
    EventDelegate::FireCheatUpdateIOTSaveEvent(New<IOTSave>(*answer.Save));
  }
}

void TellHub(Engine::World& world) {
  using namespace EventDelegate;
  RaiseWithAnswers<SetCampaignProgression_Request>(world, &FireSetCampaignProgressionReceivedEvent);
  RaiseWithAnswers<ResetCampaignMissionSpecialObjectives_Request>(world, &FireResetSpecialObjectives);
  RaiseWithAnswers<SetCompleteMissionSpecialObjectives_Request>(world, &FireSetCompleteSpecialObjectives);
  RaiseWithAnswers<CheatCompleteCampaignSpecialObjectives_Request>(world, &TellOfObjectives);
  RaiseWithAnswers<CheatSetTourCreatureHP_Request>(world, &TellOfTour<&TellOfHealth>);
  RaiseWithAnswers<CheatSetTourNodeProgress_Request>(world, &TellOfTour<&TellOfBattles>);
  RaiseWithAnswers<CheatResetTourCompletionCount_Request>(
      world, &TellOfTour<[](const auto&) { FireCheatResetTourCompletionCountEvent(); }>);
  RaiseWithAnswers<CheatResetTourReplayBoughtCount_Request>(
      world, &TellOfTour<[](const auto&) { FireCheatResetTourReplayBoughtCountEvent(); }>);
  RaiseWithAnswers<CheatIotSetCreatureDeadOrAlive_Request>(world, &TellOfIsle);
  RaiseWithAnswers<CheatIotSetNodeState_Request>(world, &TellOfIsle);
}

template <class... Requests>
void Define(Engine::World& world) {
  (DefineCheat<Requests>(world, [](const typename Requests::ResponseType& answer) { TakeOver(answer); }),
   ...);
}

}  // namespace

const Setup ROAD_MENUS([](Engine::World& world) {
  DefineDebugMenu(world, DebugMenuId::CampaignMode, &ShowCampaignMenu,
                  {GameState::MainMenu, GameState::CampaignMap});
  DefineDebugMenu(world, DebugMenuId::SpecialObjectives, &ShowSpecialObjectivesMenu, {GameState::Battle});
  Define<SetCampaignProgression_Request, ResetCampaignMissionSpecialObjectives_Request,
         SetCompleteMissionSpecialObjectives_Request>(world);
  DefineCheat<CheatCompleteCampaignSpecialObjectives_Request>(world);
  DefineDebugMenu(world, DebugMenuId::Tour, &ShowTourMenu, {GameState::MainMenu, GameState::TourMap});
  Define<CheatSetTourCreatureHP_Request, CheatSetTourNodeProgress_Request,
         CheatResetTourCompletionCount_Request, CheatResetTourReplayBoughtCount_Request>(world);
  DefineDebugMenu(world, DebugMenuId::IsleOfTrials, &ShowIsleMenu,
                  {GameState::MainMenu, GameState::IsleOfTrial, GameState::IsleOfTrialHard});
  Define<CheatIotSetCreatureDeadOrAlive_Request>(world);
  DefineCheat<CheatIotSetNodeState_Request>(world, &TakeOverNode);
  DefineCheat<CheatResetIOTProgress_Request>(world, &TakeOverReset);
  TellHub(world);
  DefineDebugMenu(world, DebugMenuId::VaVezerode, &ShowSurroundingsMenu, {GameState::VaVezerode});
});

}  // namespace Zal
