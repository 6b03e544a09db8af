// The client's end of what surrounds a battle: making a match, joining it, hearing what happens, finding it again after a
// restart. The messages are described in commands/battle/match_messages.h; what they change is in MatchController.
#pragma once
#include "commands/battle/match_messages.h"
#include "commands/framework/command_ids.h"
#include "commands/framework/network_command.h"
#include "events/game_state.h"
#include "ui/shell/input_block.h"

namespace Zal {

// The running match, which the interface manager has added to the arguments.
std::string LoopOf(const Parameters& arguments);

class CreateMatch_Dispatcher : public NetworkCommand<CreateMatch_Request> {
 public:
  explicit CreateMatch_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::CREATE_MATCH) {}

 protected:
  void Fill(CreateMatch_Request& request) override;
  bool ExecuteCommand(const Ptr<OrvexNet::SfcRequest>& request) override;
  void CommandCallBack(const Ptr<CreateMatch_Response>& response) override;

 private:
  InputBlock _wait;
};

class MatchCreationCanceled_Dispatcher : public PushedCommand<MatchCreationCanceled_Response> {
 public:
  explicit MatchCreationCanceled_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::MATCH_CREATION_CANCELED) {}

 protected:
  void CommandCallBack(const Ptr<MatchCreationCanceled_Response>& event) override;
};

class JoinMatchRequest_Dispatcher : public PushedCommand<JoinMatchRequest_Response> {
 public:
  explicit JoinMatchRequest_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::JOIN_MATCH_REQUEST) {}

 protected:
  void CommandCallBack(const Ptr<JoinMatchRequest_Response>& event) override;
};

// Tries again a few times, with a pause, when the server can't let the player in yet.
class JoinMatch_Dispatcher : public NetworkCommand<JoinMatch_Request> {
 public:
  static constexpr int32_t MAXIMUM_ATTEMPTS = 5;
  static constexpr double SECONDS_BETWEEN_ATTEMPTS = 2;

  explicit JoinMatch_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::JOIN_MATCH) {}

 protected:
  void Fill(JoinMatch_Request& request) override;
  void CommandCallBack(const Ptr<JoinMatch_Response>& response) override;

 private:
  void Join(const JoinMatch_Response& response);
  void TryAgain();
  void GiveUp();

  int32_t _failures = 0;
};

// Tries again like the one above.
class PlayerReady_Dispatcher : public NetworkCommand<PlayerReady_Request> {
 public:
  explicit PlayerReady_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::PLAYER_READY,
                       {.Repeated = RepeatedAnswers::HandleAfterStartUp}) {}

 protected:
  void Fill(PlayerReady_Request& request) override;
  void CommandCallBack(const Ptr<PlayerReady_Response>& response) override;

 private:
  int32_t _failures = 0;
};

class KeepMatchAlive_Dispatcher : public NetworkCommand<KeepMatchAlive_Request> {
 public:
  explicit KeepMatchAlive_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::KEEP_MATCH_ALIVE) {}

 protected:
  void Fill(KeepMatchAlive_Request& request) override;
};

class MatchUpdate_Dispatcher : public PushedCommand<MatchUpdate_Response> {
 public:
  explicit MatchUpdate_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::MATCH_UPDATE) {}

 protected:
  void CommandCallBack(const Ptr<MatchUpdate_Response>& event) override;
};

// Ends with EventDelegate::MatchResumed.
class MatchInProgress_Dispatcher : public NetworkCommand<MatchInProgress_Request> {
 public:
  explicit MatchInProgress_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::MATCH_IN_PROGRESS) {}

 protected:
  void Fill(MatchInProgress_Request& request) override;
  void CommandCallBack(const Ptr<MatchInProgress_Response>& response) override;
};

class ReadMatchEnd_Dispatcher : public NetworkCommand<ReadMatchEnd_Request> {
 public:
  explicit ReadMatchEnd_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::READ_MATCH_END) {}

 protected:
  void CommandCallBack(const Ptr<ReadMatchEnd_Response>& response) override;
};

}  // namespace Zal
