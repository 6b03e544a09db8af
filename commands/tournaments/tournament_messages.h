// What client and server say to one another about tournaments.
#pragma once
#include "commands/framework/messages.h"
#include "commands/rewards/reward_answer.h"
#include "commands/tournaments/tournament_save.h"

namespace Zal {

// The player's standing in all tournaments.
class GetTournament_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<TournamentSave> Save;
};
class GetTournament_Request : public CriticalRequest<GetTournament_Response> {};

class SubscribeToTournament_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<TournamentSave> Save;
  std::vector<TypeAmount> ModifiedResources;
  int64_t NewScore = 0;  // with which the player begins
  int64_t StartingAp = 0;
  bool IsScoreReset = false;
  std::string SubscribedTournamentId;
};
class SubscribeToTournament_Request
    : public OperationRequest<SubscribeToTournament_Response,
                              CriticalRequest<SubscribeToTournament_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string TournamentEventId;
};

// What a tournament that is over brings, once. The server may say that it takes longer, and push the rest.
struct TournamentResult : RewardAnswer {
  void Describe(Fields& fields);
  std::string EventTrackingId;
  int64_t FinalRank = 0;
};
class EndTournament_Response : public Command_Response_Results, public TournamentResult {
 public:
  void Describe(Fields& fields) override;
};
class EndTournament_Request
    : public OperationRequest<EndTournament_Response, CriticalRequest<EndTournament_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string TournamentId;
};

class PostTournament_Response : public CommandEventsResults, public TournamentResult {
 public:
  void Describe(Fields& fields) override;
};

}  // namespace Zal
