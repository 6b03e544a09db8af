#include "social/names/player_name_state.h"

#include "events/shell_events.h"
#include "social/names/popup_rename.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PlayerNameState::Begin() {
  using State = GamerIdProvider::NameState;
  const State state = GamerIdProvider::Instance().MyNameState();
  GamerIdProvider::GiveNameIfMissing().Forget();
  if (state != State::Refused && state != State::Reset) return Done();
  _listeners.Add(EventDelegate::ClosePopup, [this](const std::string& popup) {
    if (popup == PopupRename::POPUP_ID) Done();
  });
  PopupManager::Instance().Show(PopupRename::POPUP_ID);
}

}  // namespace Zal
