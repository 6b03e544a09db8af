// The one door to raid lobbies: asks the server for everything that a player can do with one, and decides what he sees of
// what the server tells. There once, and in every scene. Main thread only.
//
//   LobbyManager::Instance().CreateLobby({.RaidDataId = raid, .Place = boss});   // the lobby opens when the server has it
//
// Invitations, and the search for further players, have their own managers (features/raids/invites/ and matchmaking/).
#pragma once
#include <functional>

#include "commands/raids/lobby_messages.h"
#include "core/singleton/component_singleton.h"
#include "engine/scene/routine.h"
#include "events/lobby_events.h"
#include "events/main_menu_scene.h"
#include "map/geo/orv_lat_lng.h"

namespace Zal {

class RaidInviteRejected;

class LobbyManager : public ComponentSingleton<LobbyManager> {
 public:
  using Callback = std::function<void(bool success)>;
  // None when he isn't in it any more; false as well when the server didn't answer.
  using UpdateCallback = std::function<void(const Ptr<LobbyData>& lobby, bool success)>;

  struct NewLobby {
    std::string RaidDataId;
    OrvLatLng Place;  // of the boss
    // Looks for further players from the start.
    bool IsMatchmaking = false;
  };
  struct NewMessage {
    std::string LocId;
    LobbyData::MessageDestination Destination = LobbyData::MessageDestination::System;
    int64_t SenderId = LobbyMessage::INVALID_VALUE;
    GamerInfo Sender;
    int64_t TaggedPlayerId = LobbyMessage::INVALID_VALUE;
    std::string TaggedPlayerGamerId;
  };

  // --- Into a lobby, and out of it
  void CreateLobby(const NewLobby& lobby);
  void JoinLobbyWithUUID(const LobbyData& lobby);
  void QuitOrKickFromLobby(const std::string& lobby, int64_t accountId, Callback callback = nullptr);
  // All players of the first lobby move to the second one. Answers false, and does nothing, when it is the same.
  bool TransferPlayers(const LobbyData& currentLobby, const Ptr<LobbyData>& lobbyToJoin);

  // --- Within a lobby, by its LobbyLoopUUID
  void UpdateStorage(const std::string& lobby, UpdateCallback callback) const;
  // An empty species takes the present creature back.
  void AddCreature(const std::string& lobby, const std::string& creatureId, bool isInRightDay) const;
  void AddMessage(const std::string& lobby, const NewMessage& message) const;
  void StartRaid(const std::string& lobby, Callback callback) const;

  // --- What the player sees
  // Whose popup is open, or was closed by something else; empty for none.
  const std::string& CurrentLoopUUID() const { return _currentLoopUUID; }
  bool HasAnActiveLobby() const { return !_currentLoopUUID.empty(); }
  // On his way from one lobby to another.
  bool IsMoving() const;
  void OpenLobbyPopup(const Ptr<LobbyData>& lobby);
  void CloseLobbyPopup();
  // What the server has told, as a LobbyActionResult. The lobby may be none.
  void ProcessLoopMessage(const Ptr<LobbyData>& lobby, const std::string& result);

  // A developers' server keeps to the days of the raids only with this; others always do.
  bool IsRaidDayValidationOn = false;

 private:
  using MessageHandler = void (LobbyManager::*)(const Ptr<LobbyData>& lobby);

  void OnCreated() override;

  // --- What the server tells
  void OnAdded(const Ptr<LobbyData>& lobby);
  void OnKicked(const Ptr<LobbyData>& lobby);
  void OnRaidStarted(const Ptr<LobbyData>& lobby);
  void OnRaidMissed();
  void OnFull(const Ptr<LobbyData>& lobby);
  void OnDeleted(const Ptr<LobbyData>& lobby);
  void OnQuitFailed(const Ptr<LobbyData>& lobby);
  void OnCreatureTooLate(const Ptr<LobbyData>& lobby);
  void OnOtherServer(const Ptr<LobbyData>& lobby);
  void OnStillThere(const Ptr<LobbyData>& lobby);
  void OnMatchmakingChanged(const Ptr<LobbyData>& lobby);
  void OnError(const std::string& result);

  void OnCongregated(const Ptr<LobbyData>& lobby, EventDelegate::LoopCongregateResult result);
  void OnLobbyInProgress(const OrvexNet::GameServerMap& lobby);
  void OnSceneSelected(MainMenuScene scene);
  void OnInvitationRejected(const Ptr<RaidInviteRejected>& rejected);
  // As soon as the player is on the map, and has the gift with which he is welcomed back.
  void TryToRecover();
  Engine::Routine RecoverAfterGift();
  bool GiveUp(const std::string& reason);
  static void AskWhereHeIs();
  static Engine::Routine AskOnceHeHasRead();
  // The lobby is on his screen.
  bool IsLookingAt(const LobbyData& lobby) const;
  void TakeCreatureAlong(const LobbyData& lobby);
  void ShowTransferLobbyPopup();
  Engine::Routine EndTransfer();

  static constexpr double LONGEST_TRANSFER = 30;  // seconds

  std::string _currentLoopUUID;
  std::string _lobbyLeft;            // the last one that he has left himself
  Ptr<LobbyData> _recoverLobbyData;  // waits to be opened
  Engine::RoutineHandle _recovery;
  bool _isRadarScene = false;
  Engine::RoutineHandle _transfer;
  // What the player had chosen in the lobby from which he moves to another one.
  std::string _lobbyTransferCreatureId;
};

}  // namespace Zal
