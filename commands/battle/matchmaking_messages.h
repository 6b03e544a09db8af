// What client and game server say to one another while the player looks for an opponent: how strong he counts in a mode
// (GetMatchmakingScore), and then the search itself (net/services/matchmaking_messages.h).
#pragma once
#include "commands/framework/messages.h"
#include "net/services/matchmaking_messages.h"

namespace Zal {

using OrvexNet::MatchmakingAnswerReceived;
using OrvexNet::MatchmakingCancelRequest;
using OrvexNet::MatchmakingMakeRequest;

// The account of a computer opponent: for one creature at a time, and for a brawl.
inline constexpr int64_t COMPUTER_OPPONENT = -30, COMPUTER_BRAWLER = -80;
constexpr bool IsAIAccount(int64_t accountId) { return accountId < 0; }

class GetMatchmakingScore_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  int64_t MatchmakingScore = 0;
};
class GetMatchmakingScore_Request : public SfcRequestFor<GetMatchmakingScore_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string GameMode;
  std::string TournamentEventId;
};

}  // namespace Zal
