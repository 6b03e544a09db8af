#include "commands/map/votes.h"

#include "commands/framework/ask.h"
#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/battle_hud_events.h"
#include "events/match_events.h"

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
  LoopRequest::Describe(fields);
}

void GetVoteInProgress_Response::Describe(Fields& fields) {
  fields("v", Vote, Optional{});
  Command_Response_OptionalResults::Describe(fields);
}

void Vote_Response::Describe(Fields& fields) {
  fields("v", Vote);
  CommandEventsResults::Describe(fields);
}

namespace {

struct LatestMatch {
  LatestMatch() {
    _matches.Add(EventDelegate::NewMatchLoopUUID, [this](const std::string& loop) { LoopUUID = loop; });
  }
  std::string LoopUUID;

 private:
  Engine::Listeners _matches;
};

template <class Request>
void AskAboutLatestMatch(Request request) {
  request.LoopUUID = Engine::World::Current().Get<LatestMatch>().LoopUUID;
  Ask(std::move(request)).Forget();
}

void TakeOver(const Ptr<SubmitVote_Response>& answer) {
  if (answer) EventDelegate::FireSubmitVoteResultEvent(answer);
}

void TakeOver(const Ptr<GetVoteInProgress_Response>& answer) {
  if (answer) EventDelegate::FireVoteInProgressResultEvent(answer);
}

void TakeOver(const Vote_Response& vote) {
  EventDelegate::FireVoteMessageResultEvent(New<Vote_Response>(vote));
}

}  // namespace

void SubmitVote(bool isFor) {
  SubmitVote_Request request;
  request.PlayerVote = isFor;
  AskAboutLatestMatch(request);
}

void AskForVoteInProgress() { AskAboutLatestMatch(GetVoteInProgress_Request()); }

const Setup VOTES([](Engine::World& world) {
  world.Get<LatestMatch>();
  DefineCommand<SubmitVote_Request>(world, &TakeOver);
  DefineCommand<GetVoteInProgress_Request>(world, &TakeOver);
  DefinePush<Vote_Response>(world, &TakeOver);
});

}  // namespace Zal
