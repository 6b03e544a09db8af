// Tells the players of a battle about one another's connections: who was disconnected, and who is back. This client tells
// the others when it has reconnected.
#pragma once
#include "ui/emotes/emote_bubbles.h"

namespace Zal {

class BattleSystemMessageController : public Engine::Component {
 public:
  static constexpr size_t MAX_SYSTEM_MESSAGE_RAID = 4;

  void ShowOver(BubbleColumn& allies, BubbleColumn& opponents) {
    _allies = allies;
    _opponents = opponents;
  }

 private:
  void OnEnabled() override;
  Engine::Routine Broadcast(int64_t messageId);
  void ShowBattleSystemMessage(int64_t ownerId, int64_t messageId);

  Engine::Ref<BubbleColumn> _allies, _opponents;
  Engine::Template<BattleSystemMessageBubble> _messageBubbleTemplate;
};

}  // namespace Zal
