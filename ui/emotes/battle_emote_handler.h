// Emotes in a battle: sends the player's own, not too many at once, and shows those of all players over their side of the
// field. Who has muted emotes neither sends nor sees any.
#pragma once
#include "commands/battle/talk_messages.h"
#include "ui/emotes/emote_bubbles.h"

namespace Zal {

class BattleEmoteHandler : public Engine::Component {
 public:
  static constexpr int64_t TIMER_TO_RESET_CALL = 12;  // seconds
  static constexpr size_t NUMBER_OF_CALL_BEFORE_RATE_LIMIT = 2;
  static constexpr size_t MAX_EMOTE_PVP = 1, MAX_EMOTE_RAID = 4;  // bubbles of a side

  void ShowOver(BubbleColumn& allies, BubbleColumn& opponents) {
    _allies = allies;
    _opponents = opponents;
  }

 private:
  void OnEnabled() override;
  void Send(const std::string& emoteGuid, TypeEmote type);
  Engine::Routine Say(std::string emoteGuid, TypeEmote type);
  void Show(int64_t ownerId, const std::string& emoteGuid);
  Engine::Routine CoolDown(float seconds);

  Engine::Ref<BubbleColumn> _allies, _opponents;
  Engine::Template<ImageEmote> _imageEmotePrefab;
  Engine::Template<MessageEmote> _messageEmotePrefab;
  std::deque<int64_t> _emoteTimeQueue;  // when the last ones were sent, in seconds
  bool _isEmoteMuted = false;
};

}  // namespace Zal
