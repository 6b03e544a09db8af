#include "commands/map/votes.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<SubmitVote_Request> SUBMIT_VOTE(CommandIds::SUBMIT_VOTE);
const SfcCommand<GetVoteInProgress_Request> GET_VOTE_IN_PROGRESS(CommandIds::GET_VOTE_IN_PROGRESS);
const SfcServerMessage<Vote_Response> VOTE(CommandIds::RESULT_VOTE);

}  // namespace

void VoteData::Describe(Fields& fields) {
  fields("vot", VoteList);
  fields("vcn", VoteCountNeeded);
  fields("end", EndVoteTimestamp);
}

void SubmitVote_Response::Describe(Fields& fields) {
  fields("v", Vote, Optional{});
  Command_Response_OptionalResults::Describe(fields);
}

void SubmitVote_Request::Describe(Fields& fields) {
  fields("v", PlayerVote);
  OperationRequest::Describe(fields);
}

void GetVoteInProgress_Response::Describe(Fields& fields) {
  fields("v", Vote, Optional{});
  Command_Response_OptionalResults::Describe(fields);
}

void Vote_Response::Describe(Fields& fields) {
  fields("v", Vote);
  CommandEventsResults::Describe(fields);
}

}  // namespace Zal
