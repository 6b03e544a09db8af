// What a match tells its players.
#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/alliances/championship.h"
#include "backend/battle/match.h"
#include "backend/names/gamer_name.h"
#include "battle/model/match_updates.h"
#include "commands/framework/command_ids.h"
#include "commands/tournaments/seasonal_messages.h"

namespace Backend {

using namespace Zal;

namespace {

// Kind::Nothing leaves the switch and is told as the end of the turn, the counterpart of what Read
// makes of ACTION_END_TURN.
std::string_view ActionOf(const Choice& choice) {
  switch (choice.What) {
    case Choice::Kind::Ability:
      return ActionChoiceCommandParameters::ACTION_ABILITY;
    case Choice::Kind::Swap:
      return ActionChoiceCommandParameters::ACTION_SWAP;
    case Choice::Kind::Switch:
      return ActionChoiceCommandParameters::ACTION_SWITCH;
    case Choice::Kind::Nothing:
      break;
  }
  return ActionChoiceCommandParameters::ACTION_END_TURN;
}

// What the player's alliance has reached in the running championship, to which tournaments bring points.
std::optional<GetGuildTotalScoreForFaceOff_Response> AllianceScoreOf(World& world, GameMode mode,
                                                                     const MatchAccount& account) {
  // The championship isn't even looked up in other modes or for a player without an alliance. Both
  // cases, like having no running championship, end as nullopt, and TellWhoPlays then sends no
  // score.
  const auto championship =
      mode == GameMode::Tournament && account.PlayerGuildId > 0 ? RunningChampionship(world) : nullptr;
  if (!championship) return std::nullopt;
  GetGuildTotalScoreForFaceOff_Response score;
  score.Result = CommandResults::OK;
  score.AccountId = account.AccountId;
  score.TotalScore = PointsOf(world, championship->CurrentLeaderboardId, account.PlayerGuildId).Total();
  return score;
}

// Takes what Introduce has put into the account, so a player has to be introduced before this is
// sent, or the others see the fields as they were.
Ptr<MatchUpdate_PlayerConnected> Introduction(const MatchAccount& account) {
  const auto connected = New<MatchUpdate_PlayerConnected>();
  connected->ConnectedAccountId = account.AccountId;
  connected->PlayerProfileName = account.PlayerProfileName;
  connected->PlayerIconId = account.PlayerGamerIcon;
  connected->PlayerTitle = account.PlayerTitle;
  connected->PlayerGuildId = account.PlayerGuildId;
  connected->PlayerGuildAlias = account.PlayerGuildAlias;
  connected->PlayerGuildIconId = account.PlayerGuildIconId;
  return connected;
}

}  // namespace

Ptr<MatchData> Match::Describe() const {
  // A copy, so that filling in the state below leaves the Subject of the setup as it is.
  const auto match = New<MatchData>(*Setup.Subject);
  match->GameMode = Setup.Mode == GameMode::Brawl ? "brawl" : GameModeToString(Setup.Mode);
  match->BattleTimerMode = "dtm";
  match->MatchCreationTime = _created;
  match->StartTime = _started;
  match->FrameLength = FRAME_LENGTH;
  match->Phase = _phase;
  // Side is the index into these two teams, so a seat's side has to be 0 or 1.
  match->PlayerTeams = {New<MatchTeam>(), New<MatchTeam>()};
  match->PlayerTeams[1]->TeamIndex = 1;
  for (size_t seat = 0; seat < Setup.Seats.size(); ++seat) {
    const MatchSetup::Seat& taken = Setup.Seats[seat];
    const auto player = New<MatchPlayer>();
    player->AccountId = taken.Account;
    player->SeatId = static_cast<int64_t>(seat);
    player->Deck = taken.Deck;
    // A seat without an entry has 0 points. Using find keeps this const method from needing to add
    // one.
    const auto points = _turn.Points.find(player->SeatId);
    player->Points = points == _turn.Points.end() ? 0 : points->second;
    match->PlayerTeams[taken.Side]->Players.push_back(player);
  }
  match->Accounts = _accounts;
  // Before the start clients get only the seats, decks and accounts; units and updates follow once
  // the match runs.
  if (_started == 0) return match;
  for (const auto& fighter : _field.Fighters) match->Units.push_back(fighter->Snapshot());
  // All that Send has recorded, in order, so that who joins later can play back the match from its
  // beginning. What went through SendAside or TellPlans isn't among it.
  match->Match_Update = _updates;
  return match;
}

// For each person the number that Check will accept next, from which a client can go on counting.
// The computer has none, as _choices holds only people.
std::vector<Ptr<GameServerMap>> Match::SequenceIds() const {
  std::vector<Ptr<GameServerMap>> ids;
  for (const auto& [account, player] : _choices) {
    const auto id = New<GameServerMap>();
    (*id)["id"] = account;
    (*id)["seq_id"] = player.NextSequenceId;
    ids.push_back(id);
  }
  return ids;
}

// Writes into the entry of _accounts that Describe and Introduction read later. An account that
// isn't in the match is ignored, and without an alliance the guild fields stay untouched.
void Match::Introduce(Account& player, int64_t title) {
  const auto account = std::ranges::find(_accounts, player.Id, &MatchAccount::AccountId);
  if (account == _accounts.end()) return;
  const GamerInfo info = GamerInfoOf(player);
  (*account)->PlayerProfileName = info.GamerId;
  (*account)->PlayerGamerIcon = info.IconId;
  (*account)->PlayerTitle = static_cast<int32_t>(title);
  if (const Alliance* const alliance = AllianceOf(player)) {
    (*account)->PlayerGuildId = alliance->Id;
    (*account)->PlayerGuildAlias = alliance->Name.Text;
    (*account)->PlayerGuildIconId = alliance->Icon;
  }
}

// Whole frames since the start: 2350 ms after it this is 23. It is 0 until the match has started.
int64_t Match::Frame() const { return _started == 0 ? 0 : (_world.Clock.Time() - _started) / FRAME_LENGTH; }

void Match::Send(const Ptr<MatchUpdate>& update) {
  // Counted before the update is added, so the first gets 1 and the numbers have no gaps.
  update->UpdateID = std::ssize(_updates) + 1;
  update->FrameNumber = std::max(static_cast<int32_t>(Frame()), 1);  // 0 is none to clients
  update->BattleTimer = std::max<int64_t>(_phaseEnd - _world.Clock.Time(), 0);
  _updates.push_back(update);
  MatchUpdate_Response message;
  message.Updates = {update};
  for (const auto& [account, _] : _choices) {
    const auto player = _world.FindAccount(account);
    if (!player) continue;
    // The message holds this same update, so the account is set anew before each push and every
    // person gets it with his own.
    update->AccountId = account;
    player->Push(message);
  }
}

// Unlike Send, this leaves _updates alone, so the numbering there doesn't move and Describe won't
// repeat the update. Only people with a session get it.
void Match::SendAside(const Ptr<MatchUpdate>& update) {
  update->UpdateID = MatchUpdate::OUT_OF_ORDER;
  update->FrameNumber = std::max(static_cast<int32_t>(Frame()), 1);
  update->BattleTimer = std::max<int64_t>(_phaseEnd - _world.Clock.Time(), 0);
  MatchUpdate_Response message;
  message.Updates = {update};
  for (const auto& [account, _] : _choices) {
    const auto player = _world.FindSession(account) ? _world.FindAccount(account) : nullptr;
    if (player) player->Push(message);
  }
}

void Match::TellWhetherThere(int64_t account, bool isThere) {
  if (const auto choices = _choices.find(account); choices != _choices.end())
    choices->second.IsAway = !isThere;
  // Anybody's return ends the time of being alone, also before the start.
  if (isThere) _aloneSince = 0;
  if (_started == 0 || IsOver()) return;
  // Has to follow the change of IsAway, which IsPlayedFor reads. If one of two people has chosen
  // and the other leaves, HaveAllChosen turns true and the turn needn't wait.
  EndChoiceIfMade();
  const auto player = std::ranges::find(_accounts, account, &MatchAccount::AccountId);
  if (player == _accounts.end()) return;
  if (isThere) return SendAside(Introduction(**player));
  const auto gone = New<MatchUpdate_PlayerDisconnected>();
  gone->DisconnectedAccountId = account;
  SendAside(gone);
}

// Those who joined first don't know the others yet.
void Match::TellWhoPlays() {
  for (const auto& account : _accounts) {
    if (!HasPlayer(account->AccountId)) continue;
    // Goes through Send, so introductions are played back by who joins later. The scores below are
    // pushed directly and aren't recorded.
    Send(Introduction(*account));
    const auto score = AllianceScoreOf(_world, Setup.Mode, *account);
    for (const auto& [id, _] : _choices) {
      const auto player = score ? _world.FindAccount(id) : nullptr;
      if (player) player->Push(*score);
    }
  }
}

// In which order all would act by what a side knows: its own plans and the boss's.
std::vector<Ptr<SpeedValueCause>> Match::SpeedsFor(int32_t side) {
  std::vector<Choice> known;
  for (const auto& [seat, choice] : _actions) {
    const Fighter* const fighter = _field.OnSeat(seat);
    // Plans of the opposing people are left out, since the order of action would give them away.
    if (fighter && (fighter->Side == side || fighter == _field.Boss())) known.push_back(choice);
  }
  return _turn.SpeedsWith(known);
}

// A side sees at once what these are going to do. Such updates are no part of what everybody plays back.
void Match::TellPlans(const std::vector<int64_t>& seats, int32_t side) {
  MatchUpdate_Response message;
  for (const int64_t seat : seats) {
    const Fighter* const fighter = _field.OnSeat(seat);
    // Who is stunned has no plan that anybody should look at.
    const bool isIdle = !HasPlayer(fighter->Account) && !fighter->CanAct();
    const Choice choice = isIdle ? Choice{.Ability = -1} : _actions.at(seat);
    const Fighter* const other = _field.Find(choice.Other);
    const auto update = New<MatchUpdate_PlayerChoseAction>();
    update->UpdateID = MatchUpdate::OUT_OF_ORDER;
    update->FrameNumber = static_cast<int32_t>(Frame()) + 1;  // after the phase has begun
    update->BattleTimer = std::max<int64_t>(_phaseEnd - _world.Clock.Time(), 0);
    update->FromPlayerSeatId = seat;
    // AccountId carries a seat here, not an account. If seat 0 switches with the creature on seat
    // 2, it is 2. For a swap both creatures share the seat, and without another creature it is the
    // seat itself.
    update->AccountId = other ? other->Seat : seat;
    update->AbilityId = choice.Ability;
    update->Action = ActionOf(choice);
    message.Updates.push_back(update);
  }
  if (message.Updates.empty()) return;
  // One order covers the whole batch, so only the last update has it. The return above also makes
  // sure that there is a last one.
  message.Updates.back().As<MatchUpdate_PlayerChoseAction>()->SpeedUnits = SpeedsFor(side);
  for (const auto& [account, _] : _choices) {
    const auto isHis = [&](const MatchSetup::Seat& seat) {
      return seat.Account == account && seat.Side == side;
    };
    // Asked by account, so that a person with several seats on this side gets the message once.
    // People of the other side get nothing.
    const auto player = std::ranges::any_of(Setup.Seats, isHis) ? _world.FindAccount(account) : nullptr;
    if (player) player->Push(message);
  }
}

}  // namespace Backend
