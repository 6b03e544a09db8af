// What client and server say to one another about tournaments. Whoever wants to enter one, or to collect its rewards, asks
// the TournamentEventManager.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/interface_manager.h"
#include "commands/player/type_amount.h"
#include "features/tournaments/tournament_save.h"
#include "session/game_state.h"

namespace Zal {

struct TournamentCommandParameters {
  static constexpr const char* TOURNAMENT_ID = "id";  // a tracking id, as std::string
};

// What the three commands have in common.
inline constexpr CommandTraits TOURNAMENT_COMMAND{.WaitsForAnswer = true,
                                                  .Repeated = RepeatedAnswers::HandleAfterStartUp,
                                                  .RepeatedInState = GameState::MainMenu};

// The player's standing in all tournaments. Ends with EventDelegate::TournamentLoaded.
class GetTournament_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<TournamentSave> Save;
};
class GetTournament_Request : public CriticalRequest<GetTournament_Response> {};

class GetTournament_Dispatcher : public NetworkCommand<GetTournament_Request> {
 public:
  explicit GetTournament_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_TOURNAMENT, TOURNAMENT_COMMAND) {}

 protected:
  void CommandCallBack(const Ptr<GetTournament_Response>& response) override;
};

// Ends with EventDelegate::TournamentSubscribed, which brings no tournament when nothing came of it.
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
class SubscribeToTournament_Request : public CriticalRequest<SubscribeToTournament_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TournamentEventId;
  int64_t OperationUID = 0;
};

class SubscribeToTournament_Dispatcher : public NetworkCommand<SubscribeToTournament_Request> {
 public:
  explicit SubscribeToTournament_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SUBSCRIBE_TO_TOURNAMENT, TOURNAMENT_COMMAND) {}

 protected:
  void Fill(SubscribeToTournament_Request& request) override;
  void CommandCallBack(const Ptr<SubscribeToTournament_Response>& response) override;

 private:
  static void BeginSeason(const ITournamentEvent& season, const SubscribeToTournament_Response& response);
};

// What a tournament that is over brings, once. The server may say that it takes longer, and push the rest. Shows the
// rewards, then raises EventDelegate::TournamentRewardRedeemed.
struct TournamentResult {
  void Describe(Fields& fields);
  std::vector<Ptr<OrvexNet::GameServerMap>> Rewards;
  std::vector<Ptr<Creature>> Creatures;
  std::string MissedRewardId;
  std::string EventTrackingId;
  int64_t FinalRank = 0;
};
class EndTournament_Response : public Command_Response_Results, public TournamentResult {
 public:
  void Describe(Fields& fields) override;
};
class EndTournament_Request : public CriticalRequest<EndTournament_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string TournamentId;
  int64_t OperationUID = 0;
};

class EndTournament_Dispatcher : public NetworkCommand<EndTournament_Request> {
 public:
  explicit EndTournament_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::END_TOURNAMENT, TOURNAMENT_COMMAND) {}

  static void HandleServerResponse(const std::string& status, const TournamentResult& result);

 protected:
  void Fill(EndTournament_Request& request) override;
  void CommandCallBack(const Ptr<EndTournament_Response>& response) override;
};

class PostTournament_Response : public CommandEventsResults, public TournamentResult {
 public:
  void Describe(Fields& fields) override;
};
class PostTournament_Dispatcher : public PushedCommand<PostTournament_Response> {
 public:
  explicit PostTournament_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::POST_TOURNAMENT) {}

 protected:
  void CommandCallBack(const Ptr<PostTournament_Response>& event) override {
    EndTournament_Dispatcher::HandleServerResponse(event->Result, *event);
  }
};

class TournamentInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit TournamentInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
