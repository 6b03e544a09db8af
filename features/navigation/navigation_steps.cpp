#include "features/navigation/navigation_steps.h"

#include <functional>
#include <optional>

#include "core/device/low_memory_handler.h"
#include "creatures/cards/creature_ways.h"
#include "creatures/cards/roster_global_state.h"
#include "creatures/sheet/model/character_sheet_util.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/scene/world.h"
#include "events/battle_tab_events.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/game_state_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "ui/main_menu/main_menu_scene_manager.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::Task;

namespace {

constexpr double TIME_TO_COVER_SCREEN = 1;  // in seconds

Task<> WaitUntil(std::function<bool()> isOver) {
  while (!isOver()) {
    const Task<> nextFrame = Engine::Delay(0);
    co_await nextFrame;
  }
}

Task<> WaitForScene(std::string scene) {
  return WaitUntil([scene] { return Engine::World::Current().Scenes.Find(scene) != nullptr; });
}

// Raises the event that moves a screen to one of its sections, and waits until it is there.
template <class Done>
Task<> WaitForEvent(Done& done, std::function<void()> raise) {
  Engine::Listeners listeners;
  const auto isDone = std::make_shared<bool>(false);
  listeners.Add(done, [isDone] { *isDone = true; });
  raise();
  const Task<> reached = WaitUntil([isDone] { return *isDone; });
  co_await reached;
}

bool IsRosterThere() {
  const RosterGlobalState& roster = RosterGlobalState::Instance();
  return roster.HasBeenStarted && roster.IsRosterActive;
}

void Cover() { LoadingScreenManager::Instance().ShowLoadingScreen(GameState::CharacterSheet); }
void Uncover() { LoadingScreenManager::Instance().CloseLoadingScreen(); }

void SayItIsClosed() { ToasterNotificationCenter::Instance().Post("IDS_PLACE_NOT_OPEN"); }

}  // namespace

void BattleTabNavigationHelper::Perform() { EventDelegate::FireOpenMainMenu(MainMenuScene::Battle, ""); }

void RosterNavigationHelper::Perform() {
  EventDelegate::OnSnapToElement(MainMenuIndexes::ROSTER_INDEX, "PopupTeamSelectWithRestriction");
}

void TournamentPopupNavigation::Perform() {
  BattleTabNavigationHelper::Perform();
  if (!PlayerSave::Instance().IsTournamentEnabled()) return;
  if (!EventDelegate::OpenTournamentMenu.HasHandlers()) return SayItIsClosed();
  EventDelegate::FireOpenTournamentMenu();
}

Task<> BackFromIsleOfTrialsNavigation::Perform() {
  LoadingScreenManager::Instance().ShowLoadingScreen(GameStateController::Instance().GetState());
  const Task<> arrived = GameStateController::GoToRadar(true, GameStateController::RadarType::Default);
  co_await arrived;
  const Task<> map = WaitForScene(MainMenuSceneManager::MAP_SCENE_NAME);
  co_await map;
}

Task<> CharacterSheetNavigation::Perform(Engine::Ptr<CreatureStaticData> creature,
                                         CharacterSheetSection snapToSection) {
  const GameState state = GameStateController::Instance().GetState();
  if (state == GameState::IsleOfTrial || state == GameState::IsleOfTrialHard) {
    const Task<> back = BackFromIsleOfTrialsNavigation::Perform();
    co_await back;
  }
  RosterNavigationHelper::Perform();
  const Task<> roster = WaitForScene(MainMenuSceneManager::ROSTER_SCENE_NAME);
  co_await roster;
  if (!creature || !PlayerSave::Instance().IsCreatureDiscovered(*creature)) co_return;
  CreatureWays::OpenSheet(creature);
  const Task<> sheet = WaitForScene(CharacterSheetUtil::UI_SCENE);
  co_await sheet;
  if (snapToSection == CharacterSheetSection::None) co_return;
  const Task<> section = WaitForEvent(EventDelegate::CharacterSheetSectionSnapDone, [snapToSection] {
    EventDelegate::FireCharacterSheetSnapToEvent(snapToSection);
  });
  co_await section;
  Uncover();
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
    const Task<> opening = CharacterSheetNavigation::Perform(creature);
    co_await opening;
  } else {
    CreatureWays::OpenSheet(creature);
  }
  const Task<> opened = WaitUntil([] { return IsAt(GameState::CharacterSheet); });
  co_await opened;
  const auto way = std::make_shared<std::optional<std::string>>();
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::SnapToElement, [way](int32_t, const std::string& entryPoint) {
    if (!*way) *way = entryPoint;
  });
  const Task<> left =
      WaitUntil([way] { return *way || (!IsAt(GameState::CharacterSheet) && !IsAt(GameState::VaVezerode)); });
  co_await left;
  if (*way != "character_sheet") co_return false;
  EventDelegate::FireRosterBackButtonPressedEvent();
  // The menu is there, and can turn to where he was.
  const Task<> returned = WaitUntil(
      [] { return IsAt(GameState::MainMenu) && MainMenuSceneManager::Instance().CanSwitchIndex(); });
  co_await returned;
  co_return true;
}

Task<> RosterNavigationOpenToSection::Perform(RosterSection section) {
  Cover();
  const bool isLoadedAlone =
      LowMemoryHandler::IsValid() && LowMemoryHandler::Instance().IsInSingleSceneMode();
  if (isLoadedAlone) RosterNavigationHelper::Perform();
  const Task<> loaded = WaitForScene(MainMenuSceneManager::ROSTER_SCENE_NAME);
  co_await loaded;
  const Task<> covered = Engine::Delay(TIME_TO_COVER_SCREEN);
  co_await covered;
  const Task<> turnable = WaitUntil([] { return MainMenuSceneManager::Instance().CanSwitchIndex(); });
  co_await turnable;
  RosterNavigationHelper::Perform();
  const Task<> shown = WaitUntil(&IsRosterThere);
  co_await shown;
  // The team is at the top anyway.
  if (section != RosterSection::Team) {
    const Task<> reached = WaitForEvent(EventDelegate::RosterSectionSnapDone,
                                        [section] { EventDelegate::FireRosterSnapToEvent(section); });
    co_await reached;
  }
  Uncover();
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
  Cover();
  const Task<> covered = Engine::Delay(TIME_TO_COVER_SCREEN);
  co_await covered;
  RosterNavigationHelper::Perform();
  const Task<> shown = WaitUntil(&IsRosterThere);
  co_await shown;
  const RosterSortingType sorting = GetSortingTypeFromResourceType(boost);
  if (sorting != RosterGlobalState::Instance().Sorting) EventDelegate::FireSortingMethodChanged(sorting);
  Uncover();
  EventDelegate::OnShowBottomHud();
}

}  // namespace Zal
