// What client and server say to one another about tournaments. Whoever wants to enter one, or to collect its rewards, asks
// the TournamentEventManager.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/interface_manager.h"
#include "commands/player/type_amount.h"
#include "commands/tournaments/tournament_messages.h"
#include "commands/tournaments/tournament_save.h"
#include "events/game_state.h"

namespace Zal {

struct TournamentCommandParameters {
  static constexpr const char* TOURNAMENT_ID = "id";  // a tracking id, as std::string
};

// What the three commands have in common.
inline constexpr CommandTraits TOURNAMENT_COMMAND{.WaitsForAnswer = true,
                                                  .Repeated = RepeatedAnswers::HandleAfterStartUp,
                                                  .RepeatedInState = GameState::MainMenu};

class GetTournament_Dispatcher : public NetworkCommand<GetTournament_Request> {
 public:
  explicit GetTournament_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_TOURNAMENT, TOURNAMENT_COMMAND) {}

 protected:
  void CommandCallBack(const Ptr<GetTournament_Response>& response) override;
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

class EndTournament_Dispatcher : public NetworkCommand<EndTournament_Request> {
 public:
  explicit EndTournament_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::END_TOURNAMENT, TOURNAMENT_COMMAND) {}

  static void HandleServerResponse(const std::string& status, const TournamentResult& result);

 protected:
  void Fill(EndTournament_Request& request) override;
  void CommandCallBack(const Ptr<EndTournament_Response>& response) override;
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
