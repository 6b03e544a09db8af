// The card over the map that tells of an invitation to a raid: the oldest one from somebody whom the player hasn't muted,
// while nothing else lies over the map.
#pragma once
#include "creatures/picker/creature_slot.h"
#include "features/raids/invites/raid_invite_manager.h"
#include "ui/shell/ui_canvas.h"

namespace Zal {

class LobbyInviteNotification : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetInvite(const Ptr<RaidInvite>& invite);
  const Ptr<RaidInvite>& Invite() const { return _raidInvite; }

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void AskToMute() const;

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<CreatureSlot> _boss;
  Engine::Ref<Engine::Text> _raidName, _inviterName;
  Engine::Ref<Engine::Button> _acceptButton, _rejectButton, _infoButton, _muteButton;
  Ptr<RaidInvite> _raidInvite;
  Engine::Listeners _listeners;
};

class LobbyRadarInviteNotificationController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;
  void OnDestroyed() override { _listeners.Clear(); }
  void Refresh();

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<LobbyInviteNotification> _inviteNotification;
  bool _isRadarScene = true, _isPlayerInfoOpen = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
