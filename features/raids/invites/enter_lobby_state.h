// Brings the player who came by the notification of an invitation into its lobby.
#pragma once
#include "features/raids/invites/raid_invite_manager.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class EnterLobbyState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override {
    RaidInviteManager::Instance().AcceptOnEnterGameRaidInvite();
    Done();
  }
};

}  // namespace Zal
