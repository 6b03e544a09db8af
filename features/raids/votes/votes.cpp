#include "features/raids/votes/votes.h"

#include "commands/framework/ask.h"
#include "commands/framework/define_command.h"
#include "commands/map/votes.h"
#include "core/setup/setup.h"
#include "events/battle_hud_events.h"
#include "events/match_events.h"

namespace Zal {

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
  DefineCommand<SubmitVote_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefineCommand<GetVoteInProgress_Request>(world, &TakeOver);
  DefinePush<Vote_Response>(world, &TakeOver);
});

}  // namespace Zal
