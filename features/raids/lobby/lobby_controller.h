// What happens in the open lobby popup: asks the server for the lobby every two seconds, shows who is there and what they
// bring, and lets its owner start the raid. It closes the lobby when its time is over, but not because the server is silent.
#pragma once
#include "creatures/figure/figure_view.h"
#include "features/raids/information/raid_opponents.h"
#include "features/raids/lobby/lobby_chat_preview.h"
#include "features/raids/lobby/lobby_matchmaking.h"
#include "features/raids/lobby/lobby_message_controller.h"
#include "features/raids/lobby/lobby_slot_controller.h"
#include "session/services/zal_rate_limiter.h"
#include "ui/widgets/timer.h"

namespace Zal {

class LobbyController : public Engine::Component {
 public:
  static constexpr float SECONDS_BETWEEN_UPDATES = 2;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // The lobby as it is now.
  void SetLobbyStorage(const Ptr<LobbyData>& lobby);
  // Before its time, for who has just changed something.
  void AskForUpdate();
  const Ptr<LobbyData>& Lobby() const { return _lobby; }
  Ptr<RaidData> GetRaidData() const { return _lobby ? _lobby->GetRaidData() : nullptr; }
  std::string RaidId() const { return _lobby ? _lobby->LobbyRaidDataId : ""; }
  bool ImLobbyOwner() const;

  // --- What members do
  // Not before the player is in the lobby, and not when the raid is starting.
  bool CanAddCreature() const;
  // By its species; an empty one takes the present creature back.
  void AddCreature(const std::string& species);
  // The species that he has brought last since this screen opened, which the lobby may not show yet; empty for none.
  const std::string& LastCreature() const { return _lastCreature; }
  // After a question.
  void KickPlayer(const Ptr<LobbyPlayer>& player) const;
  // The player chooses among his friends and the members of his alliance.
  void Invite();
  // False when he has to wait: he may send a few within a while.
  bool SendInvitation(const std::vector<int64_t>& accounts);
  // The same for all members of his alliance.
  bool InviteAlliance();
  // For who knows nobody yet whom he could invite.
  void ShowWhereFriendsAre();
  // After a question.
  void OnCloseLobby();
  // When he last said a sentence in the chat: he has to wait between two, also when he closes it meanwhile.
  double LastSentMessageTime = -1e9;
  // To the alliance's page of the main menu, from which he can't come back into the lobby.
  void LoadAllianceTab();

 private:
  void OnEnabled() override;
  void OnFrame() override;

  // --- The lobby as the server has it
  void OnUpdated(const Ptr<LobbyData>& lobby);
  void ShowOpponents(const RaidData& raid);
  void ShowPlayers();
  void ShowButtons();
  void ShowTimer();
  void OnTimesUp();

  // --- Starting and leaving
  void OnStartRaid();
  void WarnWhoIsAlone();
  void StartRaid();
  void QuitLobby(const char* report);
  bool SendWithinLimits(const std::function<void(std::function<void(bool success)> whenSent)>& send);
  // Meanwhile he sees the lobby as it was: he is asked whether to leave or to fight alone, or the raid begins.
  void SetPaused(bool isPaused);
  void AddSystemMessage(const char* locId) const;

  Engine::Ref<RaidOpponents> _raidOpponents;
  Engine::Ref<Engine::Text> _playerAmount;
  Engine::Ref<Timer> _lobbyTimer;
  std::vector<Engine::Ref<LobbySlotController>> _slots;
  Engine::Ref<FigureView> _boss;
  Engine::Ref<LobbyMessageController> _messageController;
  Engine::Ref<LobbyChatPreview> _chatPreview;
  Engine::Ref<LobbyMatchmaking> _matchmaking;
  Engine::Ref<Engine::Button> _infoButton, _closeButton, _startButton;
  Engine::Ref<ZALRateLimiter> _rateLimiter;  // of invitations

  Ptr<LobbyData> _lobby;
  std::string _lastCreature;
  bool _isPaused = false;
  bool _isAsking = false;
  float _sinceUpdate = 0;  // seconds
};

}  // namespace Zal
