#include "ui/team_selection/collection_trip.h"

#include "core/params/callback.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/scene/world.h"
#include "events/creature_sheet_events.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "events/team_selection_events.h"
#include "features/navigation/navigation_steps.h"
#include "session/states/current_state.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/team_selection/popup_campaign_shortcut_confirmation.h"
#include "ui/team_selection/pve_team_select_controller.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

bool IsNodeMap(GameState state) { return state == GameState::CampaignMap || state == GameState::TourMap; }

// The camera belongs to a creature's sheet.
bool IsInCollection() {
  return IsAt(GameState::CharacterSheet) || IsAt(GameState::VaVezerode) ||
         (IsAt(GameState::MainMenu) && ScrollRectSnap::IsAt(MainMenuIndexes::ROSTER_INDEX));
}

// Where the team selection lies over the map of a tour, that is there again before.
Engine::Routine Travel(Ptr<CreatureStaticData> species, CharacterSheetSection section, Callback<> comeBack) {
  const int32_t page = ScrollRectSnap::Instance().CurrentScreen();
  const GameState place = GameStateController::Instance().GetState();
  const bool isBack = co_await CharacterSheetVisit::Perform(species, section);
  if (!isBack) co_return;
  bool isShown = !IsNodeMap(place);
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::NodeMapLoadingEndedEvent, [&isShown] { isShown = true; });
  ScrollRectSnap::Instance().GoToScreen(page, "back_button");
  co_await Engine::Until([&isShown, page] {
    return !ScrollRectSnap::IsAt(page) || (isShown && MainMenuSceneManager::Instance().CanSwitchIndex());
  });
  if (ScrollRectSnap::IsAt(page) && IsAt(place)) comeBack();
}

Engine::Routine TravelUntilBattle(Ptr<CreatureStaticData> species, CharacterSheetSection section,
                                  Callback<> openSelection) {
  CallToActionHelper::DispatchCampaignShortcutBanner();
  CharacterSheetVisit::Perform(species, section).Forget();
  co_await Engine::Until([] { return IsAt(GameState::CharacterSheet); });
  co_await Engine::Until([] { return !IsInCollection(); });
  bool isMapShown = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::NodeMapLoadingEndedEvent, [&isMapShown] { isMapShown = true; });
  co_await Engine::Until(
      [&isMapShown] { return isMapShown || !ScrollRectSnap::IsAt(MainMenuIndexes::BATTLE_INDEX); });
  CallToActionHelper::RemoveCampaignShortcutBanner();
  if (IsAt(GameState::CampaignMap)) openSelection();
}

Ptr<Parameters> DescribeOffer(const char* reason, const Callback<>& leave) {
  using Offer = PopupTwoActionWithBack;
  auto parameters = Engine::New<Parameters>();
  parameters->addParam(Offer::TitleId, "IDS_GO_TO_COLLECTION_TITLE");
  parameters->addParam(Offer::BodyId, reason);
  parameters->addParam(Offer::OkId, "IDS_GO_TO_COLLECTION");
  parameters->addParam(Offer::OkCallbackId, leave);
  return parameters;
}

}  // namespace

bool IsTripWorthwhile(const Creature& creature) {
  return creature.IsLockedAndUnlockReady() || creature.IsEvolveReady() || creature.HasOmegaUpgradeAvailable();
}

CharacterSheetSection SheetSectionFor(const Creature& creature) {
  const bool isAtTop = creature.IsLockedAndUnlockReady() || creature.IsEvolveReady();
  return isAtTop ? CharacterSheetSection::None : CharacterSheetSection::OmegaEnhancement;
}

void OfferCollectionTripBy(const Creature& creature, const Callback<>& leave) {
  using Offer = PopupTwoActionWithBack;
  if (PopupManager::Instance().IsPopupOpen(Offer::POPUP_ID)) return;
  const bool isNew = creature.IsLockedAndUnlockReady();
  const char* const reason = isNew                      ? "IDS_TOASTER_CREATE_CREATURE"
                             : creature.IsEvolveReady() ? "IDS_TOASTER_EVOLVE_CREATURE"
                                                        : "IDS_TOASTER_ENHANCE_CREATURE";
  const auto parameters = DescribeOffer(reason, leave);
  if (!isNew) {
    parameters->addParam(Offer::Action2Id, "IDS_ADD_TO_TEAM");
    parameters->addParam(Offer::Action2Callback,
                         Callback<>([] { EventDelegate::FireUseCreatureForPveTeamEvent(); }));
  }
  PopupManager::Instance().Show(Offer::POPUP_ID, parameters);
}

void OfferCollectionVisit(const Creature& creature, Callback<> openList) {
  using Offer = PopupTwoActionWithBack;
  if (PopupManager::Instance().IsPopupOpen(Offer::POPUP_ID)) return;
  const char* const reason =
      creature.IsLockedAndUnlockReady() ? "IDS_INFO_CREATE_CREATURE_DESC" : "IDS_INFO_EVOLVE_CREATURE_DESC";
  const auto leave = [species = creature.Data, section = SheetSectionFor(creature),
                      openList = std::move(openList)] {
    Engine::World::Current().Routines.Start(Travel(species, section, openList));
  };
  PopupManager::Instance().Show(Offer::POPUP_ID, DescribeOffer(reason, Always(leave)));
}

void OfferCollectionTrip(const Creature& creature, Callback<> openSelection, WayBack wayBack) {
  const Callback<> leave = Always([species = creature.Data, section = SheetSectionFor(creature),
                                   openSelection = std::move(openSelection), wayBack] {
    PopupManager::Instance().Close(PveTeamSelectController::POPUP_ID);
    Engine::World::Current().Routines.Start(wayBack == WayBack::FromSheet
                                                ? Travel(species, section, openSelection)
                                                : TravelUntilBattle(species, section, openSelection));
  });
  if (wayBack == WayBack::FromSheet) return OfferCollectionTripBy(creature, leave);
  // He must know where his mission waits.
  OfferCollectionTripBy(creature, Always([leave] { PopupCampaignShortcutConfirmation::Ask(leave); }));
}

}  // namespace Zal
