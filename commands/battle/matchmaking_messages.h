// What client and game server say to one another while the player looks for an opponent:
//
//   GetMatchmakingScore           how strong he counts in a mode
//   MatchmakingMakeRequest        looks for somebody within these scores, and again within wider ones
//   MatchmakingAnswerReceived     pushed: the opponent. Each of the two then asks for the match
//   MatchmakingCancelRequest      ends the search, whether somebody was found or not
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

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

class MatchmakingMakeResponse : public Command_Response_Results {};
class MatchmakingMakeRequest : public SfcRequestFor<MatchmakingMakeResponse> {
 public:
  void Describe(Fields& fields) override;
  int64_t MatchPointsLow = 0, MatchPointsHigh = 0, MatchPointsSelf = 0;
  std::string PoolId;  // only those in the same one meet
};

class MatchmakingCancelResponse : public Command_Response_Results {};
class MatchmakingCancelRequest : public SfcRequestFor<MatchmakingCancelResponse> {};

class MatchmakingAnswerReceived : public SfcServerEvent {
 public:
  void Describe(Fields& fields) override;
  int64_t MatchPointsSelf = 0;
  int64_t AccountIdOther = 0, MatchPointsOther = 0;
  std::string LoopAccessToken;
  std::string StatusToken;  // with which the player logs in at the opponent's server, if that is another one
  std::string PoolId;
};

}  // namespace Zal
