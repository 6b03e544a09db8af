// What analytics hear of raids before their battles: how the player looked for others, and how he left lobbies. There once,
// and in every scene.
#pragma once
#include "base/values/dictionary.h"
#include "commands/raids/lobby_data.h"
#include "commands/raids/raid_matchmaking_messages.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class RaidReports : public ComponentSingleton<RaidReports> {
 public:
  // --- Looking for further players: with the lobby, or later from within it
  enum class Search { WithTheLobby, FromTheLobby };
  static void BeginSearch(Search search) { Do(&RaidReports::OnSearchBegun, search); }
  // The lobby waits to be found, or looks for another one. None ends what it did before.
  static void SetRole(RaidMatchmakingRole role, int32_t pool) { Do(&RaidReports::OnRole, role, pool); }
  static void FollowLobby(const Ptr<LobbyData>& former, const Ptr<LobbyData>& lobby) {
    Do(&RaidReports::OnLobby, former, lobby);
  }
  // "Success", "Canceled" or "ErrorGenerated", with the reason behind it. Nothing happens when nobody searches.
  static void EndSearch(const std::string& result) { Do(&RaidReports::OnSearchEnded, result); }
  // The server's reason is a LobbyActionResult.
  static void FailSearch(const std::string& reason) { EndSearch("ErrorGenerated - " + reason); }

  // --- Lobbies
  // The player accepts an invitation that came while he was away.
  static void RememberInvitation(const std::string& lobby) { Do(&RaidReports::OnInvitation, lobby); }
  static void EndLobby(const Ptr<LobbyData>& lobby, const std::string& result) {
    Do(&RaidReports::OnLobbyEnded, lobby, result);
  }

 private:
  template <class... Needed, class... Given>
  static void Do(void (RaidReports::*what)(Needed...), const Given&... given) {
    if (IsValid()) (Instance().*what)(given...);
  }
  void OnSearchBegun(Search search);
  void OnRole(RaidMatchmakingRole role, int32_t pool);
  void OnLobby(const Ptr<LobbyData>& former, const Ptr<LobbyData>& lobby);
  void OnSearchEnded(const std::string& result);
  void OnInvitation(const std::string& lobby);
  void OnLobbyEnded(const Ptr<LobbyData>& lobby, const std::string& result);

  // Times are the server's, in milliseconds; 0 while nothing goes on.
  struct Run {
    std::string Place;
    int64_t Since = 0, RoleSince = 0;
    std::string Role;                                   // the present one
    Orvex::Dictionary<std::string, int64_t> Durations;  // of each role, all its times together
    int32_t Transfers = 0;
  };
  Run _run;
  Ptr<LobbyData> _lobby;
  bool _hasSearchedAtOnce = false, _hasSearchedFromLobby = false;
};

}  // namespace Zal
