#include "ui/widgets/player_level_counter.h"

#include "events/player_events.h"
#include "session/player/player_save.h"

namespace Zal {

void PlayerLevelCounter::Describe(Engine::Fields& fields) {
  fields("_textCompo", _textCompo, Engine::OnSameObject{});
}

void PlayerLevelCounter::OnEnabled() {
  const auto showUnlessHeldBack = [this] {
    if (!_isHeldBack) ShowLevel();
  };
  _listeners.Add(EventDelegate::PlayerLevelChangedEvent, showUnlessHeldBack);
  _listeners.Add(EventDelegate::PlayerStatusRetrieved, [this](const auto&) { ShowLevel(); });
  _listeners.Add(EventDelegate::SetPlayerLevel, [this](const auto&) { ShowLevel(); });
  showUnlessHeldBack();
}

void PlayerLevelCounter::ShowLevel() {
  _isHeldBack = false;
  SetLevel(PlayerSave::Instance().PlayerStatus->Level);
}

}  // namespace Zal
