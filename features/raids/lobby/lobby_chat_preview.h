// Opens the lobby's chat, and shows what somebody else has just said in it, and how much the player hasn't read.
#pragma once
#include "commands/raids/lobby_data.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/widgets/badges/call_to_action_notification.h"

namespace Zal {

class LobbyController;

class LobbyChatPreview : public Engine::Component {
 public:
  static constexpr float HEIGHT = 84;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void SetLobby(LobbyController& lobby);

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void Show(const Ptr<LobbyMessage>& message);

  Engine::Ref<Engine::Button> _openChatButton;
  Engine::Ref<CallToActionNotification> _unread;
  Engine::Ref<Engine::Text> _textMessagePreview;
  Engine::Ref<LobbyController> _lobby;
};

}  // namespace Zal
