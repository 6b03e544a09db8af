#include "features/navigation/navigation_steps.h"

#include <algorithm>
#include <functional>
#include <optional>

#include "content/bundles/asset_bundle_manager.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/cards/roster_global_state.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "events/battle_tab_events.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/shell/collection_way.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

using Engine::Task;

namespace {

constexpr double TIME_TO_COVER_SCREEN = 1;  // in seconds

// For as long as the player likes.
Task<> WaitUntil(std::function<bool()> isOver) {
  while (!isOver()) co_await Engine::Delay(0);
}

[[noreturn]] void LeadToMainMenu() {
  Engine::LogMistake("ZAL.Navigation", "A way through the game has no end: the player comes to the map.");
  LoadingScreenManager::Instance().CloseLoadingScreen();
  if (!IsAt(GameState::MainMenu)) GameStateController::GoToRadar(false).Forget();
  EventDelegate::FireOpenMainMenu(MainMenuScene::Radar, "");
  throw Engine::Cancelled();
}

// Waits for the next place of a way. What is being loaded may take its time; a way that doesn't get on without that ends here, as
// a cancelled task, and the player is given the main menu.
Task<> Reach(std::function<bool()> isThere) {
  // Seconds of the game's time, which stands still while he looks elsewhere.
  constexpr double PATIENCE = 10, LONGEST_FRAME = 0.1;
  double idle = 0;
  while (!isThere()) {
    co_await Engine::Delay(0);
    const bool isLoading =
        AssetBundleManager::IsValid() && AssetBundleManager::Instance().HasOperationsInProgress();
    const double past = Engine::World::Current().Clock.Delta();
    idle = isLoading ? 0 : idle + std::min(past, LONGEST_FRAME);
    if (idle >= PATIENCE) LeadToMainMenu();
  }
}

Task<> ReachScene(std::string scene) {
  return Reach([scene] { return Engine::World::Current().Scenes.Find(scene) != nullptr; });
}

// Whether an event has been raised since.
class Heard {
 public:
  template <class Event>
  explicit Heard(Event& event) {
    _listeners.Add(event, [isRaised = _isRaised] { *isRaised = true; });
  }
  std::function<bool()> Question() const {
    return [isRaised = _isRaised] { return *isRaised; };
  }

 private:
  const std::shared_ptr<bool> _isRaised = std::make_shared<bool>(false);
  Engine::Listeners _listeners;
};

// A way to the collection under the loading screen, which goes with it however it ends.
class WayToCollection {
 public:
  WayToCollection() {
    _listeners.Add(EventDelegate::SnapToElement, [isLeft = _isLeft](int32_t page, const std::string&) {
      *isLeft = *isLeft || page != MainMenuIndexes::ROSTER_INDEX;
    });
  }
  // It ends as a cancelled task when something else has led the player elsewhere meanwhile, or a battle has begun.
  Task<> Reach(std::function<bool()> isThere) const {
    const auto isOver = [isLeft = _isLeft] { return *isLeft || IsAt(GameState::Battle); };
    co_await Zal::Reach([isOver, isThere] { return isOver() || isThere(); });
    if (isOver()) throw Engine::Cancelled();
  }

 private:
  const LoadingCover _cover{GameState::CharacterSheet};
  const std::shared_ptr<bool> _isLeft = std::make_shared<bool>(false);
  Engine::Listeners _listeners;
};

bool IsRosterThere() {
  const RosterGlobalState& roster = RosterGlobalState::Instance();
  return roster.HasBeenStarted && roster.IsRosterActive;
}

}  // namespace

void BattleTabNavigationHelper::Perform() { EventDelegate::FireOpenMainMenu(MainMenuScene::Battle, ""); }

void RosterNavigationHelper::Perform() {
  GoToCollection(CollectibleTeamTab::MyTeam, "PopupTeamSelectWithRestriction");
}

void TournamentPopupNavigation::Perform() {
  BattleTabNavigationHelper::Perform();
  if (!PlayerSave::Instance().IsTournamentEnabled()) return;
  EventDelegate::FireOpenTournamentMenu();
}

Task<> BackFromIsleOfTrialsNavigation::Perform() {
  LoadingScreenManager::Instance().ShowLoadingScreen(GameStateController::Instance().GetState());
  co_await GameStateController::GoToRadar(true, GameStateController::RadarType::Default);
  co_await ReachScene(MainMenuSceneManager::MAP_SCENE_NAME);
  co_await Reach([] { return MainMenuSceneManager::Instance().CanSwitchIndex(); });
}

Task<> CharacterSheetNavigation::Perform(Engine::Ptr<CreatureStaticData> creature,
                                         CharacterSheetSection snapToSection) {
  const GameState state = GameStateController::Instance().GetState();
  if (state == GameState::IsleOfTrial || state == GameState::IsleOfTrialHard)
    co_await BackFromIsleOfTrialsNavigation::Perform();
  RosterNavigationHelper::Perform();
  co_await ReachScene(MainMenuSceneManager::ROSTER_SCENE_NAME);
  co_await Reach([] { return MainMenuSceneManager::Instance().CanSwitchIndex(); });
  if (!creature || !PlayerSave::Instance().IsCreatureDiscovered(*creature)) co_return;
  CreatureWays::OpenSheet(creature);
  co_await ReachScene(CharacterSheetUtil::UI_SCENE);
  if (snapToSection == CharacterSheetSection::None) co_return;
  const Heard done(EventDelegate::CharacterSheetSectionSnapDone);
  EventDelegate::FireCharacterSheetSnapToEvent(snapToSection);
  co_await Reach(done.Question());
  LoadingScreenManager::Instance().CloseLoadingScreen();
  EventDelegate::OnShowBottomHud();
}

namespace {

bool IsOnIsle() { return IsAt(GameState::IsleOfTrial) || IsAt(GameState::IsleOfTrialHard); }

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

}  // namespace

Task<bool> CharacterSheetVisit::Perform(Engine::Ptr<CreatureStaticData> creature,
                                        CharacterSheetSection section) {
  if (!PlayerSave::Instance().IsCreatureDiscovered(*creature)) co_return false;
  Engine::World::Current().Routines.Start(ScrollSheetTo(section));
  if (IsOnIsle()) {
    co_await CharacterSheetNavigation::Perform(creature);
  } else {
    CreatureWays::OpenSheet(creature);
  }
  co_await WaitUntil([] { return IsAt(GameState::CharacterSheet); });
  const auto way = std::make_shared<std::optional<std::string>>();
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::SnapToElement, [way](int32_t, const std::string& entryPoint) {
    if (!*way) *way = entryPoint;
  });
  co_await WaitUntil(
      [way] { return *way || (!IsAt(GameState::CharacterSheet) && !IsAt(GameState::VaVezerode)); });
  if (*way != "character_sheet") co_return false;
  EventDelegate::FireRosterBackButtonPressedEvent();
  // The menu is there, and can turn to where he was.
  co_await WaitUntil(
      [] { return IsAt(GameState::MainMenu) && MainMenuSceneManager::Instance().CanSwitchIndex(); });
  co_return true;
}

Task<> RosterNavigationOpenToSection::Perform(RosterSection section) {
  const WayToCollection way;
  co_await Engine::Delay(TIME_TO_COVER_SCREEN);
  co_await way.Reach([] { return MainMenuSceneManager::Instance().CanSwitchIndex(); });
  RosterNavigationHelper::Perform();
  co_await way.Reach(&IsRosterThere);
  if (section == RosterSection::Team) co_return;  // it is at the top anyway
  const Heard done(EventDelegate::RosterSectionSnapDone);
  EventDelegate::FireRosterSnapToEvent(section);
  co_await way.Reach(done.Question());
}

RosterSortingType RosterNavigationWithAEPSorting::GetSortingTypeFromResourceType(SorvelResourceType boost) {
  switch (boost) {
    case SorvelResourceType::AEP_Attack:
      return RosterSortingType::Attack;
    case SorvelResourceType::AEP_Health:
      return RosterSortingType::Health;
    case SorvelResourceType::AEP_Speed:
      return RosterSortingType::Speed;
    default:
      return RosterSortingType::Default;
  }
}

Task<> RosterNavigationWithAEPSorting::Perform(SorvelResourceType boost) {
  const WayToCollection way;
  co_await Engine::Delay(TIME_TO_COVER_SCREEN);
  co_await way.Reach([] { return MainMenuSceneManager::Instance().CanSwitchIndex(); });
  RosterNavigationHelper::Perform();
  co_await way.Reach(&IsRosterThere);
  const RosterSortingType sorting = GetSortingTypeFromResourceType(boost);
  if (sorting != RosterGlobalState::Instance().Sorting) EventDelegate::FireSortingMethodChanged(sorting);
  EventDelegate::OnShowBottomHud();
}

}  // namespace Zal
