// Invitations to raids: those that the player has received and not answered yet, and those that he sends. The received ones
// outlive the game, and the server knows them, too. What changes is told as events of events/lobby_events.h. There once, and in
// every scene; main thread only.
#pragma once
#include <functional>

#include "commands/raids/lobby_data.h"
#include "commands/social/raid_messages.h"
#include "core/prefs/account_list.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class RaidInviteManager : public ComponentSingleton<RaidInviteManager> {
 public:
  using Invite = Ptr<RaidInvite>;

  // Calls when invitations have come or gone, or somebody is muted or not any more.
  static void Watch(Engine::Listeners& listeners, const std::function<void()>& changed);

  // --- Received, the oldest first
  const std::vector<Invite>& RaidInvites() const { return _invites.Items; }
  // The lobby opens when the server lets him in.
  void AcceptInvitation(const Invite& invite);
  // The inviter only hears of what the player himself is the reason for.
  void RejectInvitation(const Invite& invite, RejectInviteReason reason);

  // --- The one whose notification has brought him to the game. It waits for the main menu (enter_lobby_state.h).
  bool HasOnEnterGameRaidInvite() const { return bool(_onEnterGameRaidInvite); }
  void AcceptOnEnterGameRaidInvite();

  // --- Sent
  // Who was invited a short while ago sees it in the game, but his device doesn't ring again.
  void InviteAccounts(const LobbyData& lobby, const std::vector<int64_t>& accounts,
                      std::function<void(bool success)> callback = nullptr);
  // All members of his alliance who aren't there yet.
  static void InviteAlliance(const LobbyData& lobby, std::function<void(bool success)> callback = nullptr);

 private:
  struct InviteCooldown {
    void Describe(Engine::Fields& fields);
    int64_t AccountId = 0;
    int64_t CooldownStartTime = 0;  // milliseconds since 1970
  };

  void OnCreated() override;
  void OnFrame() override;

  // --- As the server has it
  void Synchronize();
  void SynchronizeRaidInvites();

  void OnInvited(const Invite& invite);
  void OnRaidStarted(const Ptr<RaidStartedNotification>& started);
  void Accept(const RaidInvite& accepted);
  void Remove(const Invite& invite);
  bool StartCooldown(int64_t account);

  bool _areListsLoaded = false, _hasReconnected = false;
  Invite _onEnterGameRaidInvite;
  AccountList<Invite> _invites{"raid_invites_key_"};
  AccountList<InviteCooldown> _cooldowns{"raid_invites_cooldown_key_"};
};

}  // namespace Zal
