// The players of a raid vote on whether to give up, and after a defeat on whether to fight again.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

class VoteData : public Engine::Object {
 public:
  void Describe(Fields& fields);
  OrvexNet::GameServerMap VoteList;  // the votes so far
  int64_t VoteCountNeeded = 0;
  int64_t EndVoteTimestamp = 0;
};

class SubmitVote_Response : public Command_Response_OptionalResults {
 public:
  void Describe(Fields& fields) override;
  Ptr<VoteData> Vote;
};
class SubmitVote_Request : public OperationRequest<SubmitVote_Response, LoopRequest<SubmitVote_Response>> {
 public:
  void Describe(Fields& fields) override;
  bool PlayerVote = false;
};

class GetVoteInProgress_Response : public Command_Response_OptionalResults {
 public:
  void Describe(Fields& fields) override;
  Ptr<VoteData> Vote;
};
class GetVoteInProgress_Request : public LoopRequest<GetVoteInProgress_Response> {};

// The server tells the others of each vote: EventDelegate::VoteMessageResultEvent.
class Vote_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  Ptr<VoteData> Vote;
};

}  // namespace Zal
