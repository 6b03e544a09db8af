// What players say to one another in a battle: the tray to choose from, and the bubbles over both sides. On the screen with
// its result they may go on for a while:
//
//   EmoteCanvas::AddToResult(Owner());
#pragma once
#include "ui/emotes/battle_emote_handler.h"
#include "ui/emotes/battle_system_messages.h"
#include "ui/emotes/emote_tray.h"

namespace Zal {

class EmoteCanvas : public Engine::Component {
 public:
  // Nothing in modes in which nobody talks.
  static void AddToResult(Engine::SceneObject& screen);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void OnFirstFrame() override;

  Engine::Ref<BattleEmoteHandler> _emotes;
  Engine::Ref<BattleSystemMessageController> _messages;
  Engine::Ref<EmoteTrayBattleDisplay> _tray;
  Engine::Ref<BubbleColumn> _alliesDisplay, _opponentsDisplay;
  bool _isAtResult = false;
};

}  // namespace Zal
