// What the player can touch, which map he sees, and what he is given.
#include "data/records/tutorials/game_steps.h"

#include "commands/framework/ask.h"
#include "commands/roster/grow_creature.h"
#include "creatures/sheet/actions/character_sheet_action_controller.h"
#include "events/map_events.h"
#include "events/reward_events.h"
#include "features/news/featured_news_manager.h"
#include "features/rating/rate_this_app_manager.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/tutorials/battle_wait.h"
#include "features/tutorials/ftue.h"
#include "features/tutorials/step_player.h"
#include "features/tutorials/steps/popup_welcome_gift.h"
#include "features/tutorials/steps/steps.h"
#include "map/world/render/map_creator.h"
#include "session/player/player_save.h"
#include "session/states/game_state_controller.h"
#include "session/time/operation_uid_generator.h"
#include "store/offers/conditional_upsell_offer_manager.h"
#include "ui/main_menu/bottom_bar_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/popup_manager.h"
#include "ui/popups/progression/level_up_tally_screen.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

using Engine::Routine;

namespace {

// --- What the player can touch

void Change(void (LedMenu::*change)()) {
  if (LedMenu* const menu = FTUE::Instance().Menu()) (menu->*change)();
}

Routine HideBar(Ptr<HideBottomBar>) {
  co_await Engine::Until(&BottomBarController::IsValid);
  if (LedMenu* const menu = FTUE::Instance().Menu()) menu->ShowBottomBar(false);
}

// What may come in between. All of it may again after the tutorial.
template <class Manager>
void Allow(bool Manager::* what, bool isAllowed) {
  Manager::Instance().*what = isAllowed;
  if (isAllowed) return;
  FTUE::Instance().Afterwards([what] {
    if (Manager::IsValid()) Manager::Instance().*what = true;
  });
}
void AllowLevelUpOffers(bool isAllowed) {
  Allow(&ConditionalUpsellOfferManager::AreLevelUpOffersAllowed, isAllowed);
}

// --- The map

// Far from any player, so that nobody takes it for his own street.
constexpr OrvLatLng HALVERN{62.2, -30.4};

void ShowFakeMap(const Ptr<EnableFakeMap>&) {
  Engine::World::Current().Get<MadeUpPlace>() = {.Origin = HALVERN, .IsPlayerThere = true};
  EventDelegate::FireCreateMapEvent(HALVERN);
}

// His new level comes right after what has earned it.
Routine WaitForLevelUp() {
  co_await Engine::NextFrame();
  co_await Engine::Until(
      [] { return !PopupManager::Instance().IsPopupOpen(LevelUpTallyScreenController::POPUP_ID); });
}

// The creature's sheet is still seen for a moment when the state has changed already. What he has won is shown first.
bool CanGoOn() {
  return IsInMenu() && !Engine::World::Current().Find<CharacterSheetActionController>() &&
         BottomBarController::IsValid() && !RewardCollectController::Instance().IsUnderWay() &&
         !RewardCollectController::Instance().HasRewardToCollect();
}

bool IsOnMap() {
  const GameStateController& game = GameStateController::Instance();
  return game.IsInCurrentState(GameState::MainMenu) && game.MainMenuScene == MainMenuScene::Radar;
}

// A game with the drone that is still played leads to the menu by itself, and the menu may turn to another page by itself.
Routine GoToMap(Ptr<GoToRadar> step) {
  FTUE::Instance().TrackSubStep("transition_to_radar");
  const GameStateController& game = GameStateController::Instance();
  const auto type = static_cast<GameStateController::RadarType>(step->RadarType);
  co_await WaitForLevelUp();
  if (!game.IsInCurrentState(GameState::Drone) && !game.IsInCurrentState(GameState::MainMenu) &&
      !game.IsInCurrentState(GameState::CampaignMap)) {
    co_await GameStateController::GoToRadar(true, type);
  }
  co_await Engine::Until(&CanGoOn);
  do {
    ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::MAP_INDEX, "tutorial");
    co_await Engine::NextFrame();
    co_await Engine::Until(&CanGoOn);
  } while (!IsOnMap());
}

// --- Gifts

Routine Give(Ptr<GiveDino> step) {
  if (!step->Dino.GetNoWarning())
    throw Engine::InvalidOperation("The tutorial gives a creature that isn't there.");
  if (PlayerSave::Instance().GetOwnedCreature(step->Dino.Guid)) co_return;
  UnlockCreature_Request request;
  request.CreatureUID = step->Dino.Guid;
  request.BypassChecks = true;
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  co_await Ask(request);
}

// What is in it is still shown when this ends: the server is to know at once that he has had it. A popup that is gone without
// his having taken it comes again.
Routine GiveGift(Ptr<GiveRewardStep> step) {
  const auto reward = step->Reward.GetNoWarning();
  if (!reward) throw Engine::InvalidOperation("The tutorial's gift isn't there.");
  FTUE::Instance().TrackSubStep("gift_popup");
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupWelcomeGift::REWARD, reward);
  parameters->addParam(PopupWelcomeGift::REWARD_ID, step->Reward.Guid);
  bool isTaken = false;
  while (!isTaken) {
    PopupManager::Instance().Show(PopupWelcomeGift::POPUP_ID, parameters);
    CloseWithRun(PopupWelcomeGift::POPUP_ID);
    const auto popup = PopupManager::Instance().GetPopupById(PopupWelcomeGift::POPUP_ID);
    Engine::Listeners listeners;
    listeners.Add(popup->Get<PopupWelcomeGift>()->Taken, [&isTaken] { isTaken = true; });
    co_await Engine::Until([&] { return isTaken || !popup; });
  }
}

Routine Save(Ptr<SaveStepCompletion> step) { co_await FTUE::Instance().SaveCompletion(step->Step); }

}  // namespace

void DefineGameSteps(Engine::World& world) {
  DefineTutorialStep<BlockInputs>(world, [](const Ptr<BlockInputs>&) { Change(&LedMenu::BlockInputs); });
  DefineTutorialStep<UnblockInputs>(world,
                                    [](const Ptr<UnblockInputs>&) { Change(&LedMenu::UnblockInputs); });
  DefineTutorialStep<ShowBottomBar>(world, [](const Ptr<ShowBottomBar>&) {
    if (LedMenu* const menu = FTUE::Instance().Menu()) menu->ShowBottomBar(true);
  });
  DefineTutorialStep<HideBottomBar>(world, &HideBar);
  DefineTutorialStep<InventorySetActive>(
      world, [](const Ptr<InventorySetActive>& step) { EventDelegate::FireEnableInventory(step->Active); });
  DefineTutorialStep<EscapeControllerEnable>(
      world, [](const Ptr<EscapeControllerEnable>& step) { LeaveBackButton(step->Enable); });
  DefineTutorialStep<EnableFeatureNews>(world, [](const Ptr<EnableFeatureNews>& step) {
    Allow(&FeaturedNewsManager::IsAllowed, step->Enable);
  });
  DefineTutorialStep<EnableRateThisApp>(
      world, [](const Ptr<EnableRateThisApp>& step) { Allow(&RateThisAppManager::IsAllowed, step->Enable); });
  DefineTutorialStep<EnableLevelUpOffer>(world,
                                         [](const Ptr<EnableLevelUpOffer>&) { AllowLevelUpOffers(true); });
  DefineTutorialStep<DisableLevelUpOffer>(world,
                                          [](const Ptr<DisableLevelUpOffer>&) { AllowLevelUpOffers(false); });
  DefineTutorialStep<EnableFakeMap>(world, &ShowFakeMap);
  DefineTutorialStep<SetRadarType>(world, [](const Ptr<SetRadarType>& step) {
    GameStateController::LastSavedRadarType = static_cast<GameStateController::RadarType>(step->RadarType);
  });
  DefineTutorialStep<GoToRadar>(world, &GoToMap);
  DefineTutorialStep<SaveStepCompletion>(world, &Save);
  DefineTutorialStep<SendFTUETrackingEvent>(
      world, [](const Ptr<SendFTUETrackingEvent>& step) { FTUE::Instance().TrackSubStep(step->StepId); });
  DefineTutorialStep<GiveDino>(world, &Give);
  DefineTutorialStep<GiveRewardStep>(world, &GiveGift);
}

}  // namespace Zal
