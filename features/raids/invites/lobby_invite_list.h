// All invitations to raids that the player hasn't answered yet, on the main menu's page of friends and alliances. Those from
// players whom he has muted come last, and he can listen to them again from there. It covers the page when there is one that he
// hasn't put aside with the cross; those whom he has muted don't bring it there.
#pragma once
#include <set>

#include "features/raids/invites/lobby_invite_notification.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/scroll_rect_nested.h"

namespace Zal {

class LobbyFriendlyInviteNotificationController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void Refresh();
  void PutAside();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Button> _closeButton;
  Engine::Ref<ScrollRectNested> _scrollRect;

  Engine::Ref<Engine::SceneObject> _list;
  Rows<LobbyInviteNotification> _cards{_list};
  bool _isOpen = false;
  std::set<std::string> _aside;  // the lobbies of those that he has put aside
};

}  // namespace Zal
