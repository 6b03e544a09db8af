#include <algorithm>
#include <memory>

#include "battle/match/match_controller.h"
#include "commands/map/votes.h"
#include "devtools/menus/battles/battle_menus.h"
#include "events/battle_hud_events.h"
#include "features/raids/votes/votes.h"
#include "session/login/login_manager.h"
#include "session/time/network_timer.h"

namespace Zal {

namespace {

// What the server has said of the votes since the menu is open.
class SeenVotes {
 public:
  SeenVotes() {
    using namespace EventDelegate;
    _listeners.Add(SubmitVoteResultEvent, [this](const Ptr<SubmitVote_Response>& answer) {
      Show(answer->Result == CommandResults::OK ? answer->Vote : nullptr);
      if (answer->Result != CommandResults::OK)
        _votes = std::to_string(LoginManager::Instance().AccountId()) + " : " + answer->Result;
    });
    _listeners.Add(GetVoteInProgressResultEvent, [this](const Ptr<GetVoteInProgress_Response>& answer) {
      Show(answer->Result == CommandResults::OK ? answer->Vote : nullptr);
    });
    _listeners.Add(VoteMessageResultEvent, [this](const Ptr<Vote_Response>& event) { Show(event->Vote); });
    AskForVoteInProgress();
  }

  const std::string& Votes() const { return _votes; }
  std::string TimeLeft() const {
    const int64_t left = _end - NetworkTimer::GetServerTime();
    return left > 0 ? std::to_string(left / 1000) + " sec" : "00 sec";
  }

 private:
  void Show(const Ptr<VoteData>& data) {
    _votes.clear();
    if (!data) return;
    _end = data->EndVoteTimestamp;
    for (const auto& [account, vote] : data->VoteList)
      _votes += (_votes.empty() ? "" : "\n") + account + " : " + vote.ToText();
  }

  std::string _votes;
  int64_t _end = 0;
  Engine::Listeners _listeners;
};

DebugEntry::Action Vote(const char* label, bool isFor) {
  return {label, [isFor] { SubmitVote(isFor); }};
}

}  // namespace

// While they fight, players vote on whether to give up, and after a defeat on whether to try again.
void ShowVoteMenu(DebugMenu& menu) {
  auto& seen = menu.Keep<std::shared_ptr<SeenVotes>>();
  if (!seen) seen = std::make_shared<SeenVotes>();
  const bool isOver = MatchController::Instance().CurrentPhase() == MatchPhase::MatchEnd;
  menu.Value("Current vote", isOver ? "Retry" : "Give up");
  menu.Value("Time left", seen->TimeLeft());
  menu.Value("Votes", seen->Votes());
  menu.Buttons({Vote("Start vote", true), Vote("Yes", true), Vote("No", false)});
}

}  // namespace Zal
