// When the main menu has opened, also after a battle, up to three screens may be due on the map. They come one
// after the other: each is told by EventDelegate::ChangeScreenSequenceState when it is its turn, and the next one
// follows when it is done. A feature says in its setup.cpp when its screen is due:
//
//   world.Get<SequencedScreens>().IsDue[SequencedScreen::ArenaUnlock] = &ArenaUnlockFlow::IsDue;
#pragma once
#include <functional>
#include <map>
#include <string>

#include "engine/scene/component.h"

namespace Zal {

// In the order of their turns.
enum class SequencedScreen : int32_t { PopupNews, BattleResultRecap, ArenaUnlock };
enum class SequencedScreenState : int32_t { WaitOthersDone, ReadyToShow, Running, Done };

struct SequencedScreens {
  std::map<SequencedScreen, std::function<bool()>> IsDue;
};

class ScreenSequenceController : public Engine::Component {
 public:
  using Screen = SequencedScreen;
  using State = SequencedScreenState;

  // A screen that is done stays so.
  void SetScreenState(Screen screen, State state);
  void InitScreenSequencer();

 private:
  void OnEnabled() override;

  bool IsDue(Screen screen) const;
  void PassTurnAfter(Screen screen);

  std::map<Screen, State> _screenSequenceState;
  bool _isInitialized = false;
};

}  // namespace Zal
