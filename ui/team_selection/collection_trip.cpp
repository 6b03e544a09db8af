#include "ui/team_selection/collection_trip.h"

#include "core/util/localize.h"
#include "creatures/cards/creature_ways.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/scene/world.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/popups/popup_manager.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {

namespace {

Engine::Routine Travel(Ptr<CreatureStaticData> species, std::function<void()> openSelection) {
  const auto isIn = [](GameState state) {
    return [state] { return GameStateController::Instance().IsInCurrentState(state); };
  };
  CreatureWays::OpenSheet(species);
  co_await Engine::Until(isIn(GameState::CharacterSheet));
  co_await Engine::Until(isIn(GameState::MainMenu));
  openSelection();
}

}  // namespace

void OfferCollectionTrip(const Creature& creature, std::function<void()> openSelection) {
  const bool isNew = creature.IsLockedAndUnlockReady();
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupOkCancel::TITLE_KEY, Localize("IDS_GO_TO_COLLECTION_TITLE"));
  parameters->addParam(PopupOkCancel::MESSAGE_KEY,
                       Localize(isNew ? "IDS_TOASTER_CREATE_CREATURE" : "IDS_TOASTER_EVOLVE_CREATURE"));
  parameters->addParam(PopupOkCancel::OK_TEXT_KEY, Localize("IDS_GO_TO_COLLECTION"));
  parameters->addParam(PopupOkCancel::OK_ACTION_KEY, Popup::Action([species = creature.Data, openSelection] {
                         PopupManager::Instance().Close(PveTeamSelectController::POPUP_ID);
                         Engine::World::Current().Routines.Start(Travel(species, openSelection));
                       }));
  PopupManager::Instance().Show(PopupOkCancel::POPUP_ID, parameters);
}

}  // namespace Zal
