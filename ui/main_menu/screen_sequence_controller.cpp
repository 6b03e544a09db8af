#include "ui/main_menu/screen_sequence_controller.h"

#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "events/game_state_events.h"
#include "events/live_event_events.h"
#include "events/session_events.h"
#include "events/shell_events.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

namespace {

constexpr SequencedScreen SCREENS[] = {SequencedScreen::PopupNews, SequencedScreen::BattleResultRecap,
                                       SequencedScreen::ArenaUnlock};

bool IsBattleResult(const std::string& scene) { return Engine::Contains(scene, "Battle_VictoryScreen"); }

}  // namespace

void ScreenSequenceController::OnEnabled() {
  _listeners.Add(EventDelegate::SnapToElement, [this](int32_t page, const std::string&) {
    if (page == MainMenuIndexes::MAP_INDEX && !std::exchange(_isInitialized, true)) InitScreenSequencer();
  });
  _listeners.Add(EventDelegate::FeaturedNewsPopupsStart,
                 [this] { SetScreenState(Screen::PopupNews, State::Running); });
  _listeners.Add(EventDelegate::FeaturedNewsPopupsDone,
                 [this] { SetScreenState(Screen::PopupNews, State::Done); });
  _listeners.Add(GetWorld().Scenes.Loaded, [this](const Engine::Scene& scene, auto) {
    if (IsBattleResult(scene.Name())) SetScreenState(Screen::BattleResultRecap, State::Running);
  });
  _listeners.Add(GetWorld().Scenes.Unloaded, [this](const std::string& scene) {
    if (IsBattleResult(scene)) SetScreenState(Screen::BattleResultRecap, State::Done);
  });
}

bool ScreenSequenceController::IsDue(Screen screen) const {
  const auto& questions = GetWorld().Get<SequencedScreens>().IsDue;
  const auto question = questions.find(screen);
  return question != questions.end() && question->second();
}

void ScreenSequenceController::InitScreenSequencer() {
  for (const Screen screen : SCREENS) {
    SetScreenState(screen, IsDue(screen) ? State::WaitOthersDone : State::Done);
  }
  for (const Screen screen : SCREENS) {
    if (_screenSequenceState[screen] == State::WaitOthersDone) {
      return SetScreenState(screen, State::ReadyToShow);
    }
  }
}

void ScreenSequenceController::SetScreenState(Screen screen, State state) {
  const auto known = _screenSequenceState.find(screen);
  if (known != _screenSequenceState.end() && known->second == State::Done) return;
  _screenSequenceState[screen] = state;
  EventDelegate::FireChangeScreenSequenceState(screen, state);
  if (state == State::Done) PassTurnAfter(screen);
}

// Those before it had their turn.
void ScreenSequenceController::PassTurnAfter(Screen screen) {
  if (EventDelegate::IsGameClosing()) return;
  for (auto next = _screenSequenceState.upper_bound(screen); next != _screenSequenceState.end(); ++next) {
    if (next->second != State::Done) return SetScreenState(next->first, State::ReadyToShow);
  }
}

}  // namespace Zal
