#include "ui/results/result_team_info.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/label.h"
#include "events/battle_hud_events.h"
#include "events/battle_result_events.h"
#include "events/line_events.h"
#include "events/match_events.h"
#include "features/raids/votes/votes.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

using namespace BattleParts;
using Vote = ResultUnitCard::Vote;

void ResultTeamInfo::Describe(Engine::Fields& fields) {
  fields("_cardTemplate", _cardTemplate);
  fields("_cardRow", _cardRow);
  fields("_question", _question);
  fields("_voteTimer", _voteTimer);
  fields("_retryButton", _retryButton);
  fields("_declineButton", _declineButton);
}

void ResultTeamInfo::ArrangeTemplate() {
  PutPart(Owner(), {}, SIZE);
  GatherInPlace(*this, SIZE);
  PutPart(*_cardRow, {}, SIZE);
  PlaceLabel(*_question, {-40, -85}, {880, 60}, 42);
  PlaceLabel(*_voteTimer, {460, -85}, {110, 60}, 42);
  _voteTimer->Colour = GOLD;
  PutPart(_retryButton->Owner(), {-220, -200}, {400, 130});
  PutPart(_declineButton->Owner(), {220, -200}, {400, 130});
}

void ResultTeamInfo::OnEnabled() {
  _listeners.Add(_retryButton->Clicked, [this] { Submit(true); });
  _listeners.Add(_declineButton->Clicked, this, &ResultTeamInfo::Decline);
  using namespace EventDelegate;
  _listeners.Add(VoteMessageResultEvent,
                 [this](const Ptr<Vote_Response>& event) { RegisterVote(event->Vote); });
  _listeners.Add(SubmitVoteResultEvent, [this](const Ptr<SubmitVote_Response>& answer) {
    if (answer->Result == CommandResults::OK) {
      RegisterVote(answer->Vote);
    } else {
      Leave(false);
    }
  });
  _listeners.Add(LineReturned, [this] {
    if (_isVoting) AskForVoteInProgress();
  });
  _listeners.Add(GetVoteInProgressResultEvent, [this](const Ptr<GetVoteInProgress_Response>& answer) {
    if (answer->Result == CommandResults::OK) {
      RegisterVote(answer->Vote);
    } else if (!_isDecided) {
      LeaveUntold();
    }
  });
  // The others have gone on meanwhile.
  _listeners.Add(PostBattleReconnect, [this] { Leave(false); });
}

namespace {

// Who has lost sees what the opponents have left, too.
void TellHealthOfTour(const BattleResult& result) {
  std::vector<std::string> opponents;
  for (const auto& unit : result.Units)
    if (!result.IsMine(*unit)) opponents.push_back(unit->CreatureId);
  if (result.Outcome != BattleOutcome::Victory)
    EventDelegate::FireOpponentCreatureHpResultSetup(opponents, result.Tour->NodeIndex);
  EventDelegate::FirePlayerCreatureHpResultSetup(result.Tour->PlayerCreatures);
}

}  // namespace

void ResultTeamInfo::Show(const BattleResult& result) {
  const bool isRaid = result.Mode == GameMode::Raid;
  if (isRaid)
    EventDelegate::FireShowRaidPlayersTeam(result.Accounts, result.OwnerId, result.Units, result.Outcome,
                                           result.CanRetry);
  AddCards(result);
  if (isRaid) EventDelegate::FireRaidTeamInfoShownEvent();
  if (result.Tour) TellHealthOfTour(result);
  if (result.Isle)
    EventDelegate::FireIOTPlayerCreatureHpResultSetup(result.Isle->PlayerCreatures, result.Isle->IOTEventId,
                                                      result.Isle->IsleGuid);
  _voteEnd = result.RetryVoteEndTime;
  ShowRetry(result.CanRetry && !result.IsRecap && result.Outcome == BattleOutcome::Defeat);
}

// --- The creatures

void ResultTeamInfo::AddCards(const BattleResult& result) {
  ResultUnitCard::Row cards;
  for (const auto& unit : result.Units) {
    if (!result.IsMine(*unit)) continue;
    ResultUnitCard& card = Engine::Instantiate(_cardTemplate, _cardRow.Get());
    cards.push_back(card);
    card.ShowUnit(*unit);
    ShowWounds(card, *unit, result);
    if (result.Mode != GameMode::Raid) continue;
    const auto account = std::ranges::find(result.Accounts, unit->OwnerAccountId,
                                           [](const auto& one) { return one->AccountId; });
    if (account == result.Accounts.end()) continue;
    card.ShowPlayer(**account, unit->OwnerAccountId == result.OwnerId);
    if (!_cards.empty()) EventDelegate::FireShowNextPlayerCard();
    _cards[unit->OwnerAccountId] = card;
  }
  if (!_cards.empty()) EventDelegate::FirePlayerCardsShownEvent();
  ResultUnitCard::PlaceInRow(cards, SIZE.X, HEIGHT_OF_CARDS);
}

// The player's save is still the one from before the battle, unless that was long ago.
void ResultTeamInfo::ShowWounds(ResultUnitCard& card, const MatchResultUnit& unit,
                                const BattleResult& result) {
  PlayerSave& save = PlayerSave::Instance();
  const auto creature = save.GetOwnedCreature(unit.CreatureId);
  const auto show = [&](const auto* before, const auto* now) {
    if (creature && before && now)
      card.ShowHealth(*creature, *before->GetCreatureHpState(unit.CreatureId),
                      *now->GetCreatureHpState(unit.CreatureId));
  };
  if (result.Tour && result.Tour->TourSaveProgress)
    show(&save.Get<TourSave>(), &*result.Tour->TourSaveProgress);
  if (!result.Isle || !result.Isle->IOTSaveProgress) return;
  const auto isleOf = [&](const IOTSave& all) {
    return all.GetIsleProgression(result.Isle->IOTEventId, result.Isle->IsleGuid);
  };
  show(isleOf(save.Get<IOTSave>()), isleOf(*result.Isle->IOTSaveProgress));
}

// --- Fighting again

void ResultTeamInfo::ShowRetry(bool isOffered) {
  _isVoting = isOffered;
  SetShown(*_question, isOffered);
  SetShown(*_voteTimer, isOffered);
  SetShown(*_retryButton, isOffered);
  SetShown(*_declineButton, isOffered);
  if (!isOffered) return;
  _question->SetText(Localize("IDS_RAID_RETRY_QUESTION"));
  SetLabel(*_retryButton, Localize("IDS_RAID_RETRY"));
  SetLabel(*_declineButton, Localize("IDS_RAID_LEAVE"));
  EventDelegate::FirePlayerShowRestartBtnEvent();
  EventDelegate::FireShowRestartBtnEvent();
  for (const auto& [account, card] : _cards) card->ShowVote(Vote::Awaited);
  EventDelegate::FireShowSpinnersEvent();
  AskForVoteInProgress();  // who comes back late may have missed its end
}

void ResultTeamInfo::OnFrame() {
  if (!_isVoting) return;
  const int64_t left = std::max<int64_t>(_voteEnd - NetworkTimer::GetServerTime(), 0);
  _voteTimer->SetText(std::to_string(left / 1000));
  // Usually the server has said by then what came of it.
  constexpr int64_t PATIENCE = 5000;
  if (_voteEnd > 0 && NetworkTimer::GetServerTime() > _voteEnd + PATIENCE && !_isDecided) LeaveUntold();
}

// His lobby awaits him, if he wanted one.
void ResultTeamInfo::LeaveUntold() { Leave(_ownVote.value_or(false)); }

// Who has voted waits for the others.
void ResultTeamInfo::Decline() {
  if (_declineButton->IsInteractable()) Submit(false);
}

void ResultTeamInfo::Submit(bool isFor) {
  _retryButton->SetInteractable(false);
  _declineButton->SetInteractable(false);
  _ownVote = isFor;
  if (isFor) _question->SetText(Localize("IDS_RAID_WAITING_ON_OTHER"));
  SubmitVote(isFor);
}

void ResultTeamInfo::RegisterVote(const Ptr<VoteData>& vote) {
  // One on giving up may come late.
  const bool isEarlier = vote && vote->EndVoteTimestamp > 0 && vote->EndVoteTimestamp < _voteEnd;
  if (!_isVoting || !vote || isEarlier) return;
  for (const auto& [text, isFor] : vote->VoteList) {
    const int64_t account = Orvex::ParseInteger(text).value_or(0);
    const bool isYes = _votes.emplace(account, isFor.To<bool>()).first->second;
    if (const auto card = _cards.find(account); card != _cards.end())
      card->second->ShowVote(isYes ? Vote::Yes : Vote::No);
  }
  const auto mine = _votes.find(RunningGame::Current().AccountId());
  if (mine == _votes.end()) return;
  if (!mine->second) return Leave(false);
  if (std::ssize(_votes) >= vote->VoteCountNeeded && !_isDecided) {
    _isDecided = true;
    Start(LeaveLater());
  }
}

// The last vote is seen, too.
Engine::Routine ResultTeamInfo::LeaveLater() {
  co_await Engine::Seconds(ALL_VOTE_RECEIVED_DELAY);
  Leave(true);
}

// Who has said nothing may have looked elsewhere: he still reads how the battle has ended.
void ResultTeamInfo::Leave(bool isRetrying) {
  if (!_isVoting) return;
  if (!_ownVote) {
    ShowRetry(false);
    for (const auto& [account, card] : _cards)
      if (!_votes.contains(account)) card->ShowVote(Vote::None);
    return VoteMissed.Raise();
  }
  _isVoting = false;
  Start(LeaveWhenFree(isRetrying));
}

// While the session comes back, no screen can be left.
Engine::Routine ResultTeamInfo::LeaveWhenFree(bool isRetrying) {
  const auto isFree = [] { return !UIManager::IsValid() || !UIManager::Instance().IsInputsAllBlocked(); };
  if (!isFree()) co_await Engine::Until(isFree);
  Left.Raise(isRetrying);
}

}  // namespace Zal
