// What client and game server say to one another while a lobby looks for further players:
//
//   SetRaidMatchmakingOnOff   puts the lobby into a pool, to be found there or to look for another one; or takes it out
//   RaidMatchmakingStatus     pushed: whether that was done, and until when it holds
//   RaidMatchmakingFound      the lobby to which his players can move: pushed to whose queue (OfflineMatchmaking) isn't open
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

enum class RaidMatchmakingRole : int32_t { None, Foundable, Searcher };
std::span<const Engine::EnumerationName> NamesOf(RaidMatchmakingRole);

enum class RaidMatchmakingStatus : int32_t {
  SetFoundableSuccess,
  SetFoundableFail,
  CancelFoundableSuccess,
  CancelFoundableFail,
  SetSearcherSuccess,
  SetSearcherFail
};
std::span<const Engine::EnumerationName> NamesOf(RaidMatchmakingStatus);

class SetRaidMatchmakingOnOff_Response : public Command_Response_Results {};
class SetRaidMatchmakingOnOff_Request : public SfcRequestFor<SetRaidMatchmakingOnOff_Response> {
 public:
  void Describe(Fields& fields) override;
  bool SetMatchmakingOn = false;
  RaidMatchmakingRole MatchmakingRole{};
  std::string PoolName;
  int64_t TimeDuration = 0;  // in milliseconds
  std::string LobbyData;     // LobbyData::ToMatchmakingLobby
};

class RaidMatchmakingStatus_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  RaidMatchmakingStatus Status{};
  std::string PoolName;
  int64_t ExpirationTimeStamp = 0;  // milliseconds since 1970
};

class RaidMatchmakingFound_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  std::string LobbyData;
};

}  // namespace Zal
