// Looks for further players for a lobby that isn't full. For some seconds the lobby waits to be found by others of the same
// raid, or it looks for one itself; which of the two is drawn anew each time, so that two lobbies meet sooner or later.
// There once, and in every scene. Main thread only.
//
// EventDelegate::RaidMatchmakingStatusResponseEvent tells what the lobby begins to do. SetRaidMatchmakingStatusTextEvent tells
// of pauses and the end, by the key of a text, and whether PeriodEnd counts.
#pragma once
#include <functional>

#include "commands/raids/lobby_data.h"
#include "commands/raids/raid_matchmaking_messages.h"
#include "core/singleton/component_singleton.h"
#include "net/services/offline_matchmaking.h"

namespace Zal {

class RaidMatchmakingManager : public ComponentSingleton<RaidMatchmakingManager> {
 public:
  // Waiting a second longer than the server, a searcher doesn't miss an answer.
  static constexpr int64_t RESTART_SEARCHER_EXTRA_DURATION = 1000;

  using FoundCallback = std::function<void(const Ptr<LobbyData>& found)>;
  enum class Server { IsTold, KnowsAlready };

  // Before the first search, so that its answer finds an open queue.
  void OpenQueue();
  // Calls back with the lobby to which the players can move. Nothing happens while it is on, or about to end.
  void StartMatchmaking(const Ptr<LobbyData>& lobby, FoundCallback whenFound);
  // At once, or when the present role's time is over. Then it calls back.
  void StopMatchmaking(Server server, std::function<void()> whenStopped = nullptr);
  void Reset();
  // As the server tells it: LobbyData::ToMatchmakingLobby.
  void OnLobbyFound(const std::string& lobby);

  bool IsOn() const { return _isOn; }
  // Of what goes on now, in server time; 0 for none.
  int64_t PeriodEnd() const { return _periodEnd; }
  // The server has yet to confirm that it was switched on or off.
  bool IsServerChangeStatePending() const { return _changesPending > 0; }

  // What a lobby of so many players does in a raid for so many. The pool is the size of the lobby that is to be found.
  struct Draw {
    RaidMatchmakingRole Role;
    int32_t Pool;
  };
  static Draw DrawRole(int32_t players, int32_t places, double chance, double luck);

 private:
  void OnCreated() override;
  void OnFrame() override;

  void SetServerMatchmaking(bool isOn, const std::string& pool = "", int64_t duration = 0);
  void OnStatusReceived(const Ptr<RaidMatchmakingStatus_Response>& response);
  void OnPeriodOver();
  void BeginAnew();
  void StopNow();

  RaidMatchmakingRole _role{};
  Ptr<LobbyData> _lobby;
  FoundCallback _whenFound;
  std::vector<std::function<void()>> _whenStopped;
  bool _isOn = false;
  bool _isCanceling = false;  // waits for the end of the role's time
  Server _server = Server::KnowsAlready;
  int64_t _periodEnd = 0;
  int32_t _changesPending = 0;
  Ptr<OrvexNet::OfflineMatchmaking> _queue;
};

}  // namespace Zal
