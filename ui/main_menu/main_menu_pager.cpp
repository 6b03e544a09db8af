#include "ui/main_menu/main_menu_pager.h"

#include <cmath>

#include "engine/scene/world.h"
#include "events/map_events.h"
#include "events/shell_events.h"
#include "session/states/game_state_controller.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

constexpr float SNAP_SPEED = 10;         // the share of the way that is left, per second
constexpr float CLOSE_ENOUGH = 0.002f;   // in pages
constexpr float LEAST_SWIPE = 120;       // across the screen; less of it is a tap by a shaky hand
constexpr float LEAST_STEEPNESS = 1.5f;  // sideways, compared with up and down

}  // namespace

// Some turn the page by the event alone.
void ScrollRectSnap::OnCreated() {
  _listeners.Add(EventDelegate::SnapToElement, [this](int32_t index, const std::string&) {
    if (index >= 0 && index < PAGE_COUNT) _currentScreen = index;
  });
}

// The page on which the player left the menu, when he comes back from there.
void ScrollRectSnap::OnFirstFrame() {
  _hasStarted = true;
  const bool isBackFromSanctuary = GameStateController::IsValid() &&
                                   GameStateController::Instance().GetPreviousState() == GameState::Sanctuary;
  if (isBackFromSanctuary) {
    const SanctuaryAccessType access = Navigation_Persistent_Datas::Instance().EndOfSanctuaryState;
    if (access == SanctuaryAccessType::CharacterSheet)
      return GoToScreen(MainMenuIndexes::ROSTER_INDEX, ENTRY_POINT_ARRIVAL);
    if (access == SanctuaryAccessType::Guild)
      return GoToScreen(MainMenuIndexes::SOCIAL_INDEX, ENTRY_POINT_ARRIVAL);
  }
  GoToStartScreen();
}

void ScrollRectSnap::GoToStartScreen() {
  _place = static_cast<float>(_startingScreen);
  GoToScreen(_startingScreen, ENTRY_POINT_GO_TO_START_SCREEN);
}

void ScrollRectSnap::GoToScreen(int32_t index, const std::string& entryPointName) {
  if (!_hasStarted) return;
  if (index < 0 || index >= PAGE_COUNT) return LogWrapper::LogError("GoToScreen invalid index");
  _currentScreen = index;
  EventDelegate::OnSnapToElement(index, entryPointName);
}

void ScrollRectSnap::TriggerToggle(int32_t index) {
  if (index == MainMenuIndexes::MAP_INDEX && _currentScreen == index) {
    EventDelegate::OnToggleMapRotationMode();
  }
  GoToScreen(index, "bottom_bar");
}

void ScrollRectSnap::OnFrame() {
  const auto target = static_cast<float>(_currentScreen);
  if (_place == target) return;
  _place += (target - _place) * std::min(SNAP_SPEED * GetWorld().Clock.Delta(), 1.0f);
  if (std::abs(target - _place) < CLOSE_ENOUGH) _place = target;
}

void PageSwipe::OnEndDrag(const Engine::PointerEvent& event) {
  const Engine::Vector2 way = event.Position - event.PressPosition;
  const bool isSwipe = std::abs(way.X) >= LEAST_SWIPE && std::abs(way.X) > std::abs(way.Y) * LEAST_STEEPNESS;
  if (!isSwipe || !ScrollRectSnap::IsValid()) return;
  ScrollRectSnap& pager = ScrollRectSnap::Instance();
  const int32_t next = pager.CurrentScreen() + (way.X < 0 ? 1 : -1);
  if (next >= 0 && next < ScrollRectSnap::PAGE_COUNT) pager.Swiped.Raise(next);
}

}  // namespace Zal
