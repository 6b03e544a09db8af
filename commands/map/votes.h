// After a raid, its players vote on whether to fight again. Every vote belongs to a match, which the battle names here
// once it begins.
#pragma once
#include "commands/framework/interface_manager.h"

namespace Zal {

struct VoteInputCommandParameters {
  static constexpr const char* PLAYER_VOTE = "v";  // bool
  static constexpr const char* LOOP_UUID = "lu";   // std::string
};

class VoteData : public Engine::Object {
 public:
  void Describe(Fields& fields);
  OrvexNet::GameServerMap VoteList;  // the votes so far
  int64_t VoteCountNeeded = 0;
  int64_t EndVoteTimestamp = 0;
};

// Ends with EventDelegate::SubmitVoteResultEvent.
class SubmitVote_Response : public Command_Response_OptionalResults {
 public:
  void Describe(Fields& fields) override;
  Ptr<VoteData> Vote;
};
class SubmitVote_Request : public LoopRequest<SubmitVote_Response> {
 public:
  void Describe(Fields& fields) override;
  bool PlayerVote = false;
};
class SubmitVote_Dispatcher : public NetworkCommand<SubmitVote_Request> {
 public:
  explicit SubmitVote_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SUBMIT_VOTE) {}

 protected:
  void Fill(SubmitVote_Request& request) override;
  void CommandCallBack(const Ptr<SubmitVote_Response>& response) override;
};

// Ends with EventDelegate::GetVoteInProgressResultEvent.
class GetVoteInProgress_Response : public Command_Response_OptionalResults {
 public:
  void Describe(Fields& fields) override;
  Ptr<VoteData> Vote;
};
class GetVoteInProgress_Request : public LoopRequest<GetVoteInProgress_Response> {};
class GetVoteInProgress_Dispatcher : public NetworkCommand<GetVoteInProgress_Request> {
 public:
  explicit GetVoteInProgress_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_VOTE_IN_PROGRESS) {}

 protected:
  void Fill(GetVoteInProgress_Request& request) override;
  void CommandCallBack(const Ptr<GetVoteInProgress_Response>& response) override;
};

// The server tells of each vote: EventDelegate::VoteMessageResultEvent.
class Vote_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  Ptr<VoteData> Vote;
};
class Vote_Dispatcher : public PushedCommand<Vote_Response> {
 public:
  explicit Vote_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::RESULT_VOTE) {}

 protected:
  void CommandCallBack(const Ptr<Vote_Response>& event) override;
};

class VoteInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit VoteInterfaceManager(const CommandServices& services);

 protected:
  void BuildCommandParameters(Parameters& parameters) override;

 private:
  std::string _match;  // the loop of the latest one
  Engine::Listeners _matches;
};

}  // namespace Zal
