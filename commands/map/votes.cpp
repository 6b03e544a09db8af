#include "commands/map/votes.h"

#include "core/logging/log_wrapper.h"
#include "events/battle_hud_events.h"
#include "events/match_events.h"

namespace Zal {

using Keys = VoteInputCommandParameters;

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
  LoopRequest::Describe(fields);
}

void SubmitVote_Dispatcher::Fill(SubmitVote_Request& request) {
  request.LoopUUID = Arguments().getParam<std::string>(Keys::LOOP_UUID);
  request.PlayerVote = Arguments().getParam<bool>(Keys::PLAYER_VOTE);
}

void SubmitVote_Dispatcher::CommandCallBack(const Ptr<SubmitVote_Response>& response) {
  if (!response) return LogWrapper::LogError("Submit Vote Response is invalid");
  EventDelegate::FireSubmitVoteResultEvent(response);
}

void GetVoteInProgress_Response::Describe(Fields& fields) {
  fields("v", Vote, Optional{});
  Command_Response_OptionalResults::Describe(fields);
}

void GetVoteInProgress_Dispatcher::Fill(GetVoteInProgress_Request& request) {
  request.LoopUUID = Arguments().getParam<std::string>(Keys::LOOP_UUID);
}

void GetVoteInProgress_Dispatcher::CommandCallBack(const Ptr<GetVoteInProgress_Response>& response) {
  if (!response) return LogWrapper::LogError("Get Vote In Progress Response is invalid");
  EventDelegate::FireVoteInProgressResultEvent(response);
}

void Vote_Response::Describe(Fields& fields) {
  fields("v", Vote);
  CommandEventsResults::Describe(fields);
}

void Vote_Dispatcher::CommandCallBack(const Ptr<Vote_Response>& event) {
  EventDelegate::FireVoteMessageResultEvent(event);
}

VoteInterfaceManager::VoteInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  _matches.Add(EventDelegate::NewMatchLoopUUID, [this](const std::string& match) { _match = match; });
  AddCommand<Vote_Dispatcher>();
  AddCommand<SubmitVote_Dispatcher>();
  AddCommand<GetVoteInProgress_Dispatcher>();
}

void VoteInterfaceManager::BuildCommandParameters(Parameters& parameters) {
  if (!_match.empty()) parameters.addParam(Keys::LOOP_UUID, _match);
}

}  // namespace Zal
