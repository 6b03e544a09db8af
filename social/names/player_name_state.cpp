#include "social/names/player_name_state.h"

#include "events/shell_events.h"
#include "social/names/name_refusal.h"
#include "social/names/popup_rename.h"

namespace Zal {

void PlayerNameState::Begin() {
  const bool isTakenAway = GamerIdProvider::Instance().MyNameState() == GamerIdProvider::NameState::Reset;
  GamerIdProvider::GiveNameIfMissing().Forget();
  _listeners.Add(EventDelegate::ClosePopup, [this](const std::string& popup) {
    if (popup == PopupRename::POPUP_ID) Done();
  });
  if (isTakenAway || NameRefusal::MustBeTold()) return PopupRename::Open();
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
