// All invitations to raids that the player hasn't answered yet, on the main menu's page of friends and alliances. Those from
// players whom he has muted come last, and he can listen to them again from there. It covers the page only while there are
// any.
#pragma once
#include "features/raids/invites/lobby_invite_notification.h"
#include "ui/widgets/scroll_rect_nested.h"

namespace Zal {

class LobbyFriendlyInviteNotificationController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void Refresh();
  LobbyInviteNotification& CardAt(size_t place);

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<ScrollRectNested> _scrollRect;
  Engine::Template<LobbyInviteNotification> _cardTemplate;

  std::vector<Engine::Ref<LobbyInviteNotification>> _cards;  // made as they are needed, and kept
  Engine::Listeners _listeners;
};

}  // namespace Zal
