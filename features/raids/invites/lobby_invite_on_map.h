// Shows an invitation to a raid over the map: the oldest from somebody whom the player hasn't muted, while nothing else lies
// there.
#pragma once
#include "features/raids/invites/lobby_invite_notification.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class LobbyRadarInviteNotificationController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void Refresh();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<LobbyInviteNotification> _inviteNotification;
  bool _isInMenu = true, _isRadarScene = true;
};

}  // namespace Zal
