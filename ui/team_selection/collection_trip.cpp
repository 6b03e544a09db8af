#include "ui/team_selection/collection_trip.h"

#include "creatures/cards/creature_ways.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/scene/world.h"
#include "events/shell_events.h"
#include "events/team_selection_events.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {

namespace {

bool IsAt(GameState state) { return GameStateController::Instance().IsInCurrentState(state); }

// Who goes on to somewhere else has thought better of the battle.
Engine::Routine Travel(Ptr<CreatureStaticData> species, std::function<void()> openSelection) {
  CreatureWays::OpenSheet(species);
  co_await Engine::Until([] { return IsAt(GameState::CharacterSheet); });
  co_await Engine::Until([] { return !IsAt(GameState::CharacterSheet); });
  if (!IsAt(GameState::MainMenu)) co_return;
  EventDelegate::OnSnapToElement(MainMenuIndexes::BATTLE_INDEX, "back_button");
  openSelection();
}

}  // namespace

void OfferCollectionTrip(const Creature& creature, std::function<void()> openSelection) {
  using Offer = PopupTwoActionWithBack;
  if (PopupManager::Instance().IsPopupOpen(Offer::POPUP_ID)) return;
  const bool isNew = creature.IsLockedAndUnlockReady();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(Offer::TitleId, std::string("IDS_GO_TO_COLLECTION_TITLE"));
  parameters->addParam(Offer::BodyId,
                       std::string(isNew ? "IDS_TOASTER_CREATE_CREATURE" : "IDS_TOASTER_EVOLVE_CREATURE"));
  parameters->addParam(Offer::OkId, std::string("IDS_GO_TO_COLLECTION"));
  parameters->addParam(Offer::OkCallbackId, Popup::Action([species = creature.Data, openSelection] {
                         PopupManager::Instance().Close(PveTeamSelectController::POPUP_ID);
                         Engine::World::Current().Routines.Start(Travel(species, openSelection));
                       }));
  if (!isNew) {
    parameters->addParam(Offer::Action2Id, std::string("IDS_ADD_TO_TEAM"));
    parameters->addParam(Offer::Action2Callback,
                         Popup::Action([] { EventDelegate::FireUseCreatureForPveTeamEvent(); }));
  }
  PopupManager::Instance().Show(Offer::POPUP_ID, parameters);
}

}  // namespace Zal
