// The card of an invitation to a raid. Of somebody whom the player has muted it only says who it is.
#pragma once
#include "creatures/picker/creature_slot.h"
#include "engine/interface/layout_element.h"
#include "features/raids/invites/raid_invite_manager.h"

namespace Zal {

class LobbyInviteNotification : public Engine::Component {
 public:
  static constexpr float WIDTH = 1000, HEIGHT = 330, MUTED_HEIGHT = 124;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetInvite(const Ptr<RaidInvite>& invite);
  const Ptr<RaidInvite>& Invite() const { return _raidInvite; }

 private:
  void OnEnabled() override;
  void ShowMuted(bool isMuted);
  void OnMutePressed() const;
  void AskToMute() const;

  Engine::Ref<Engine::LayoutElement> _size;
  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<CreatureSlot> _boss;
  Engine::Ref<Engine::Text> _raidName, _inviterName;
  Engine::Ref<Engine::Button> _acceptButton, _rejectButton, _infoButton, _muteButton;
  Ptr<RaidInvite> _raidInvite;
};

}  // namespace Zal
