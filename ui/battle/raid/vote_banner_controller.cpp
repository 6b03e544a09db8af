#include "ui/battle/raid/vote_banner_controller.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "battle/match/match_controller.h"
#include "core/util/localize.h"
#include "engine/core/contains.h"
#include "engine/interface/label.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "session/time/network_timer.h"
#include "ui/battle/parts/aside_for_emotes.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/shown_players.h"

namespace Zal {

using namespace BattleParts;

void VoteBannerController::Describe(Engine::Fields& fields) {
  fields("_face", _face);
  fields("_bannerTitle", _bannerTitle);
  fields("_bannerDesc", _bannerDesc);
  fields("_playerImage", _playerImage);
  fields("_playerName", _playerName);
  fields("_timer", _timer);
  fields("_marks", _marks, Engine::Count{MOST_VOTERS});
  fields("ButtonVoteYes", ButtonVoteYes);
  fields("ButtonVoteNo", ButtonVoteNo);
}

void VoteBannerController::ArrangeTemplate() {
  constexpr float BESIDE_TURNS = 96;
  Place(*this, {0.5f, 0.62f}, {BESIDE_TURNS, 0}, SIZE);
  Owner().Add<AsideForEmotes>().Way = {0, 230};
  PlaceSurface(*_face, {}, SIZE, NIGHT);
  PutPart(_playerImage->Owner(), {70 - SIZE.X / 2, 105}, {92, 92});
  _playerImage->Owner().SetActive(false);
  PlaceLabel(*_playerName, {0, 130}, {SIZE.X - 260, 44}, 32);
  PlaceLabel(*_bannerTitle, {0, 78}, {SIZE.X - 40, 60}, 46);
  PlaceLabel(*_bannerDesc, {0, -100}, {SIZE.X - 40, 90}, 34);
  PlaceLabel(*_timer, {SIZE.X / 2 - 70, 120}, {120, 60}, 44);
  _timer->Colour = GOLD;
  for (const auto& mark : _marks) PlaceSurface(*mark, {}, {60, 60}, GREY);
  PutPart(ButtonVoteYes->Owner(), {-200, -100}, {340, 100});
  PutPart(ButtonVoteNo->Owner(), {200, -100}, {340, 100});
}

bool VoteBannerController::HasVoted() const {
  return _vote.VoteList.Contains(std::to_string(MatchController::Instance().MyAccountId));
}

void VoteBannerController::Show(const VoteData& vote) {
  _vote = vote;
  const bool isNew = _voters.empty();
  for (const auto& [account, isFor] : vote.VoteList) {
    const int64_t voter = Orvex::ParseInteger(account).value_or(0);
    const auto place = static_cast<int32_t>(_voters.size());
    if (Engine::Contains(_voters, voter) || place >= MOST_VOTERS) continue;
    if (place == 0) ShowPlayer(voter);
    _voters.push_back(voter);
    const bool isYes = isFor.To<bool>();
    _yesCount += isYes ? 1 : 0;
    MakeSurface(*_marks[place], isYes ? ALLY : OPPONENT);
  }
  const auto needed = std::clamp<int32_t>(static_cast<int32_t>(vote.VoteCountNeeded), 1, MOST_VOTERS);
  for (int32_t place = 0; place < MOST_VOTERS; ++place) {
    SetShown(*_marks[place], place < needed);
    PutPart(_marks[place]->Owner(),
            {80 * (static_cast<float>(place) - static_cast<float>(needed - 1) / 2), 8}, {60, 60});
  }
  if (isNew) EventDelegate::FireShowVoteTimerBannerDone();
  if (_hasEnded) return;
  ShowQuestion();
  if (_yesCount * 2 <= needed && std::ssize(_voters) < needed) return;
  EventDelegate::FireShowPlayerVoteDone();
  ShowEndVote();
}

void VoteBannerController::ShowPlayer(int64_t accountId) {
  _firstVoter = accountId;
  const auto account = MatchController::Instance().GetMatchAccount(accountId);
  _playerName->SetText(account ? PseudonymOf(account->PlayerProfileName) : "");
  _playerImage->Owner().SetActive(account && ShowOwnPictureOf(*account, *_playerImage));
}

void VoteBannerController::ShowQuestion() {
  const bool hasVoted = HasVoted();
  _bannerTitle->SetText(Localize(hasVoted ? "IDS_RAID_POLL_INITIATED" : "IDS_RAID_SURRENDER_BATTLE_BUTTON"));
  _bannerDesc->SetText(hasVoted ? Localize("IDS_RAID_POLL_WAITING_ON_VOTE") : "");
  SetLabel(*ButtonVoteYes, Localize("IDS_RAID_VOTE_YES"));
  SetLabel(*ButtonVoteNo, Localize("IDS_RAID_VOTE_NO"));
  SetShown(*ButtonVoteYes, !hasVoted);
  SetShown(*ButtonVoteNo, !hasVoted);
}

void VoteBannerController::Clear() {
  _vote = {};
  _voters.clear();
  _firstVoter = 0;
  _yesCount = 0;
  _hasEnded = false;
  _secondsAfterFailure = 0;
  for (const auto& mark : _marks) MakeSurface(*mark, GREY);
}

void VoteBannerController::HideVoteButtons() {
  SetShown(*ButtonVoteYes, false);
  SetShown(*ButtonVoteNo, false);
}

void VoteBannerController::ShowEndVote() {
  _hasEnded = true;
  HideVoteButtons();
  _timer->SetText("");
  // Who says nothing is against it.
  const bool isPassed = _yesCount * 2 > _vote.VoteCountNeeded;
  _bannerTitle->SetText(Localize(isPassed ? "IDS_RAID_IS_ENDING" : "IDS_RAID_GOES_ON"));
  _bannerDesc->SetText(Localize(isPassed ? "IDS_RAID_END_MAJORITY_VOTE" : "IDS_RAID_NO_MAJORITY"));
  if (!isPassed) _secondsAfterFailure = GetWorld().Clock.Delta();
}

void VoteBannerController::OnFrame() {
  if (_secondsAfterFailure > 0) _secondsAfterFailure += GetWorld().Clock.Delta();
  if (_hasEnded || _vote.EndVoteTimestamp == 0) return;
  const int64_t left = _vote.EndVoteTimestamp - NetworkTimer::GetServerTime();
  _timer->SetText(std::to_string(std::max<int64_t>(left, 0) / 1000));
  if (left <= 0) ShowEndVote();
}

}  // namespace Zal
