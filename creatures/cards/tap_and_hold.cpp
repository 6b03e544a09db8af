#include "creatures/cards/tap_and_hold.h"

#include "data/framework/running_game.h"
#include "events/player_events.h"

namespace Zal {

void TapAndHold::OnCreated() {
  _listeners.Add(_holdEventTrigger->Tapped, [this] { Do(_onTap); });
  _listeners.Add(EventDelegate::FTUECompleteUpdatedEvent, [this](bool isComplete) {
    if (isComplete) _isEnabled = true;
  });
}

void TapAndHold::Setup(Action tap, Action hold) {
  _onTap = std::move(tap);
  _onHold = std::move(hold);
  _holding.Clear();
  if (_onHold) _holding.Add(_holdEventTrigger->Held, [this] { Do(_onHold); });
  _isEnabled = RunningGame::Current().IsTutorialComplete();
}

// The action may set up others.
void TapAndHold::Do(const Action& action) const {
  const Action present = action;
  if (_isEnabled && present) present();
}

}  // namespace Zal
