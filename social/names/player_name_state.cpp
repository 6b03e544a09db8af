#include "social/names/player_name_state.h"

#include "data/framework/running_game.h"
#include "engine/scene/world.h"
#include "events/shell_events.h"
#include "session/states/current_state.h"
#include "social/names/name_refusal.h"
#include "social/names/popup_rename.h"

namespace Zal {

void PlayerNameState::Begin() {
  GamerIdProvider::GiveNameIfMissing().Forget();
  Engine::World::Current().Routines.Start(WaitForAnswer(weak_from_this()));
}

// Until the server has said it, the device only knows what became of the name before the last start.
Engine::Routine PlayerNameState::WaitForAnswer(std::weak_ptr<BaseMainMenuSequenceState> step) {
  constexpr double LONGEST = 3;
  const Engine::Clock& clock = Engine::World::Current().Clock;
  const double end = clock.UnscaledTime() + LONGEST;
  co_await Engine::Until(
      [&clock, end] { return GamerIdProvider::Instance().IsTold() || clock.UnscaledTime() >= end; });
  // Who has gone to a battle or a hunt meanwhile sees this step, and those after it, when he comes back.
  const bool isInMenu = IsAt(GameState::MainMenu);
  if (const auto waiting = step.lock(); waiting && isInMenu)
    static_cast<PlayerNameState&>(*waiting).LookAtName();
}

void PlayerNameState::LookAtName() {
  using State = GamerIdProvider::NameState;
  const GamerIdProvider& names = GamerIdProvider::Instance();
  // What is refused after this is another name.
  if (names.IsTold() && names.MyNameState() != State::Refused) NameRefusal::Forget();
  const bool isTakenAway = names.MyNameState() == State::Reset;
  _listeners.Add(EventDelegate::ClosePopup, [this](const std::string& popup) {
    if (popup == PopupRename::POPUP_ID) Done();
  });
  const bool mayChoose = !RunningGame::Current().IsChild();  // a grown-up may play the same game
  if (mayChoose && (isTakenAway || NameRefusal::MustBeTold())) return PopupRename::Open();
  const Engine::Task<bool> accepted = GamerIdProvider::HasLateNameCome();
  accepted.WhenDone([accepted, step = weak_from_this()] {
    if (const auto self = std::static_pointer_cast<PlayerNameState>(step.lock())) {
      if (accepted.Result()) {
        PopupRename::OpenForLateName();
      } else {
        self->Done();
      }
    }
  });
}

}  // namespace Zal
