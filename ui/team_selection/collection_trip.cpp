#include "ui/team_selection/collection_trip.h"

#include "creatures/cards/creature_ways.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/scene/world.h"
#include "events/creature_sheet_events.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "events/team_selection_events.h"
#include "session/states/game_state_controller.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/team_selection/popup_campaign_shortcut_confirmation.h"
#include "ui/team_selection/pve_team_select_controller.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

bool IsAt(GameState state) { return GameStateController::Instance().IsInCurrentState(state); }

// What makes him stronger there.
CharacterSheetSection SectionFor(const Creature& creature) {
  const bool isAtTop = creature.IsLockedAndUnlockReady() || creature.IsEvolveReady();
  return isAtTop ? CharacterSheetSection::None : CharacterSheetSection::OmegaEnhancement;
}

// Once the sheet, which is about to open, knows its sections.
Engine::Routine ScrollSheetTo(CharacterSheetSection section) {
  if (section == CharacterSheetSection::None) co_return;
  bool isLoaded = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::CharacterSheetLoadingEndedEvent,
                [&isLoaded](const auto&...) { isLoaded = true; });
  co_await Engine::Until([&isLoaded] { return isLoaded; });
  EventDelegate::FireCharacterSheetSnapToEvent(section);
}

// Who goes on to somewhere else has thought better of the battle.
Engine::Routine Travel(Ptr<CreatureStaticData> species, CharacterSheetSection section,
                       std::function<void()> openSelection) {
  Engine::World::Current().Routines.Start(ScrollSheetTo(section));
  CreatureWays::OpenSheet(species);
  co_await Engine::Until([] { return IsAt(GameState::CharacterSheet); });
  co_await Engine::Until([] { return !IsAt(GameState::CharacterSheet); });
  if (!IsAt(GameState::MainMenu)) co_return;
  EventDelegate::OnSnapToElement(MainMenuIndexes::BATTLE_INDEX, "back_button");
  openSelection();
}

bool IsAtPage(int32_t page) {
  return ScrollRectSnap::IsValid() && ScrollRectSnap::Instance().CurrentScreen() == page;
}
bool IsInCollection() {
  return IsAt(GameState::CharacterSheet) ||
         (IsAt(GameState::MainMenu) && IsAtPage(MainMenuIndexes::ROSTER_INDEX));
}

Engine::Routine TravelUntilBattle(Ptr<CreatureStaticData> species, CharacterSheetSection section,
                                  std::function<void()> openSelection) {
  CallToActionHelper::DispatchCampaignShortcutBanner();
  Engine::World::Current().Routines.Start(ScrollSheetTo(section));
  CreatureWays::OpenSheet(species);
  co_await Engine::Until([] { return IsAt(GameState::CharacterSheet); });
  co_await Engine::Until([] { return !IsInCollection(); });
  bool isMapShown = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::NodeMapLoadingEndedEvent, [&isMapShown] { isMapShown = true; });
  const auto isArrived = [&isMapShown] { return isMapShown || !IsAtPage(MainMenuIndexes::BATTLE_INDEX); };
  co_await Engine::Until(isArrived);
  CallToActionHelper::RemoveCampaignShortcutBanner();
  if (IsAt(GameState::CampaignMap)) openSelection();
}

Ptr<Parameters> DescribeOffer(const char* reason, const Popup::Action& leave) {
  using Offer = PopupTwoActionWithBack;
  auto parameters = Engine::New<Parameters>();
  parameters->addParam(Offer::TitleId, std::string("IDS_GO_TO_COLLECTION_TITLE"));
  parameters->addParam(Offer::BodyId, std::string(reason));
  parameters->addParam(Offer::OkId, std::string("IDS_GO_TO_COLLECTION"));
  parameters->addParam(Offer::OkCallbackId, leave);
  return parameters;
}

}  // namespace

bool IsTripWorthwhile(const Creature& creature) {
  return creature.IsLockedAndUnlockReady() || creature.IsEvolveReady() || creature.HasOmegaUpgradeAvailable();
}

void OfferCollectionTripBy(const Creature& creature, const Popup::Action& leave) {
  using Offer = PopupTwoActionWithBack;
  if (PopupManager::Instance().IsPopupOpen(Offer::POPUP_ID)) return;
  const bool isNew = creature.IsLockedAndUnlockReady();
  const char* const reason = isNew                      ? "IDS_TOASTER_CREATE_CREATURE"
                             : creature.IsEvolveReady() ? "IDS_TOASTER_EVOLVE_CREATURE"
                                                        : "IDS_TOASTER_ENHANCE_CREATURE";
  const auto parameters = DescribeOffer(reason, leave);
  if (!isNew) {
    parameters->addParam(Offer::Action2Id, std::string("IDS_ADD_TO_TEAM"));
    parameters->addParam(Offer::Action2Callback,
                         Popup::Action([] { EventDelegate::FireUseCreatureForPveTeamEvent(); }));
  }
  PopupManager::Instance().Show(Offer::POPUP_ID, parameters);
}

void OfferCollectionVisit(const Creature& creature, std::function<void()> openList) {
  using Offer = PopupTwoActionWithBack;
  if (PopupManager::Instance().IsPopupOpen(Offer::POPUP_ID)) return;
  const char* const reason =
      creature.IsLockedAndUnlockReady() ? "IDS_INFO_CREATE_CREATURE_DESC" : "IDS_INFO_EVOLVE_CREATURE_DESC";
  const Popup::Action leave = [species = creature.Data, section = SectionFor(creature),
                               openList = std::move(openList)] {
    Engine::World::Current().Routines.Start(Travel(species, section, openList));
  };
  PopupManager::Instance().Show(Offer::POPUP_ID, DescribeOffer(reason, leave));
}

void OfferCollectionTrip(const Creature& creature, std::function<void()> openSelection, WayBack wayBack) {
  const Popup::Action leave = [species = creature.Data, section = SectionFor(creature),
                               openSelection = std::move(openSelection), wayBack] {
    PopupManager::Instance().Close(PveTeamSelectController::POPUP_ID);
    Engine::World::Current().Routines.Start(wayBack == WayBack::FromSheet
                                                ? Travel(species, section, openSelection)
                                                : TravelUntilBattle(species, section, openSelection));
  };
  if (wayBack == WayBack::FromSheet) return OfferCollectionTripBy(creature, leave);
  // He must know where his mission waits.
  OfferCollectionTripBy(creature, [leave] { PopupCampaignShortcutConfirmation::Ask(leave); });
}

}  // namespace Zal
