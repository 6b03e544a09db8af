// The first step towards an opponent: the server says how strong the player counts in the match controller's mode. Whoever
// starts a search sets that mode, and then calls
//
//   AskForMatchmaking();
//
// The page of battles goes on with the search (EventDelegate::StartMatchmakingWithServerScore).
#pragma once
#include "commands/battle/matchmaking_messages.h"
#include "commands/framework/interface_manager.h"

namespace Zal {

// No input is taken until the search has begun, or can't begin.
void AskForMatchmaking();

class GetMatchmakingScore_Dispatcher : public NetworkCommand<GetMatchmakingScore_Request> {
 public:
  explicit GetMatchmakingScore_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::MATCHMAKING_SCORE) {}

 protected:
  void Fill(GetMatchmakingScore_Request& request) override;
  void CommandCallBack(const Ptr<GetMatchmakingScore_Response>& response) override;
};

class MatchmakingInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit MatchmakingInterfaceManager(const CommandServices& services) : AbstractInterfaceManager(services) {
    AddCommand<GetMatchmakingScore_Dispatcher>();
  }
};

}  // namespace Zal
