#include "ui/widgets/player_level_counter.h"

#include "events/player_events.h"
#include "session/player/player_save.h"

namespace Zal {

void PlayerLevelCounter::Describe(Engine::Fields& fields) {
  fields("_textCompo", _textCompo, Engine::OnSameObject{});
}

void PlayerLevelCounter::OnEnabled() {
  _listeners.Add(EventDelegate::PlayerLevelChangedEvent, this, &PlayerLevelCounter::ShowLevel);
  _listeners.Add(EventDelegate::PlayerStatusRetrieved, [this](const auto&) { ShowLevel(); });
  _listeners.Add(EventDelegate::SetPlayerLevel, [this](const auto&) { ShowLevel(); });
  ShowLevel();
}

void PlayerLevelCounter::ShowLevel() {
  _textCompo->SetText(std::to_string(PlayerSave::Instance().PlayerStatus->Level));
}

}  // namespace Zal
