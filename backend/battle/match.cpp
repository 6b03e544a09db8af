#include "backend/battle/match.h"

#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/alliances/championship.h"
#include "backend/battle/play_time.h"
#include "backend/companions/companions.h"
#include "backend/framework/rules.h"
#include "backend/messages/reliable_messages.h"
#include "backend/names/gamer_name.h"
#include "backend/player/status.h"
#include "base/values/units_of_time.h"
#include "battle/model/match_updates.h"
#include "commands/framework/command_ids.h"
#include "commands/tournaments/seasonal_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/contains.h"
#include "engine/core/log.h"

namespace Backend {

using namespace Zal;

namespace {

// Before the match is called off, or begins without somebody.
constexpr int64_t TIME_TO_GET_READY = 30 * Orvex::MS_PER_SECOND;
constexpr int64_t TIME_WITHOUT_PEOPLE = Orvex::MS_PER_MINUTE;  // before it ends
constexpr int64_t CONNECTION = 500;                            // that a choice takes to arrive

// The computer's players are called like people, except where the creatures alone matter.
std::string NameOfComputer(World& world, GameMode mode, int64_t account) {
  if (IsCompanion(account)) return NameOfCompanion(account);
  const bool isPlayer = mode == GameMode::Pvp_Legacy || mode == GameMode::Seasonal ||
                        mode == GameMode::Tournament || mode == GameMode::Brawl;
  return isPlayer ? NameOfCompanion(FIRST_COMPANION + world.Random.Next(0, COMPANION_COUNT)) : "";
}

}  // namespace

Match::Match(World& world, std::string loopId, MatchSetup setup)
    : LoopId(std::move(loopId)),
      Setup(std::move(setup)),
      _world(world),
      _times(DataManager::Instance().GetGameModeStaticData(Setup.Mode)),
      _field(Setup.Mode, world.Random.Next(1, std::numeric_limits<int32_t>::max())),
      _turn(_field),
      _created(world.Clock.Time()) {
  if (!_times) _times = New<GameModeStaticData>();
  _turn.PointsToWin = {Setup.PointsToWin, Setup.PointsToLose};
  _field.Perks = Setup.Perks;
  for (size_t seat = 0; seat < Setup.Seats.size(); ++seat) {
    const MatchSetup::Seat& taken = Setup.Seats[seat];
    if (!taken.IsComputer) _choices[taken.Account];
    for (const auto& creature : taken.Deck)
      _field.Add(taken.Account, static_cast<int64_t>(seat), taken.Side, creature);
    if (Engine::Contains(_accounts, taken.Account, &MatchAccount::AccountId)) continue;
    _accounts.push_back(New<MatchAccount>());
    _accounts.back()->AccountId = taken.Account;
    if (!taken.IsComputer) continue;
    _accounts.back()->PlayerProfileName = NameOfComputer(world, Setup.Mode, taken.Account);
    // Some have a picture and an alliance, as people do.
    const auto companion = IsCompanion(taken.Account) ? world.FindAccount(taken.Account) : nullptr;
    if (companion) Introduce(*companion, companion->Get<Status>().Title);
  }
}

// --- The way in

void Match::Invite() {
  JoinMatchRequest_Response invitation;
  invitation.MatchLoopUUID = LoopId;
  for (const auto& [account, _] : _choices) {
    if (const auto player = _world.FindAccount(account)) player->Push(invitation);
  }
  _world.Clock.After(Orvex::TimeSpan::FromMilliseconds(TIME_TO_GET_READY), [weak = weak_from_this()] {
    const auto match = weak.lock();
    if (!match || match->_started != 0 || match->IsOver()) return;
    // Where people fight one another, nobody would be left to fight with. Others begin without who hasn't come.
    const auto isReady = [](const auto& player) { return player.second.IsReady; };
    if (match->Setup.Mode != GameMode::Raid || std::ranges::none_of(match->_choices, isReady))
      return match->CallOff();
    match->StartWithWhoIsReady();
  });
}

void Match::StartWithWhoIsReady() {
  for (auto& [account, player] : _choices) {
    if (player.IsReady) continue;
    player.IsAway = true;
    // The others still read who he is.
    if (const auto absent = _world.FindAccount(account)) Introduce(*absent, absent->Get<Status>().Title);
  }
  ActByItsRules(&Match::Start);
}

void Match::CallOff() {
  _phase = MatchPhase::MatchEnd;
  _isCalledOff = true;
  WithdrawInvitations();
  MatchCreationCanceled_Response canceled;
  canceled.MatchId = LoopId;
  for (const auto& [account, _] : _choices) {
    if (const auto player = _world.FindAccount(account)) player->Push(canceled);
  }
}

// Whoever was away isn't led into what is over.
void Match::WithdrawInvitations() const {
  for (const auto& [account, _] : _choices) {
    if (const auto player = _world.FindAccount(account))
      ForgetReliableMessages(*player, CommandIds::JOIN_MATCH_REQUEST);
  }
}

void Match::SetReady(int64_t account) {
  const bool isNew = !std::exchange(_choices.at(account).IsReady, true);
  _choices.at(account).IsAway = false;
  if (_started != 0 || IsOver()) return;
  const auto ready = New<MatchUpdate_PlayerReady>();
  ready->AccountIdReady = account;
  if (isNew) SendAside(ready);
  // In a raid, nobody waits for who has gone: he finds back into it.
  const bool isRaid = Setup.Mode == GameMode::Raid;
  if (std::ranges::all_of(_choices, [isRaid](const auto& player) {
        return player.second.IsReady || (isRaid && player.second.IsAway);
      }))
    StartWithWhoIsReady();
}

// --- Phases

void Match::Enter(MatchPhase phase, Turn::Actions actions, int64_t length) {
  const auto update = New<MatchUpdate_MatchPhaseChanged>();
  update->PreviousMatchPhase = std::exchange(_phase, phase);
  update->CurrentMatchPhase = phase;
  update->PhaseActions = std::move(actions);
  _phaseEnd = _world.Clock.Time() + length;
  update->PhaseEnd = length > 0 ? _phaseEnd : 0;
  _phaseFrame = Frame();
  Send(update);
}

void Match::After(int64_t milliseconds, void (Match::*next)()) {
  _world.Clock.After(Orvex::TimeSpan::FromMilliseconds(milliseconds),
                     [weak = weak_from_this(), next, step = ++_step] {
                       const auto match = weak.lock();
                       if (!match || match->_step != step || match->IsOver()) return;
                       match->ActByItsRules(next);
                     });
}

void Match::CallOffAfter(const std::exception& error) {
  Engine::LogError("Backend", "The battle " + LoopId + " (" + std::string(GameModeToString(Setup.Mode)) +
                                  ", turn " + std::to_string(_field.Turn) +
                                  ") can't go on, and is called off: " + error.what());
  _phase = MatchPhase::MatchEnd;
  _world.Clock.After({}, [match = shared_from_this()] { match->CallOff(); });
}

// By the data with which its player began, which may be his alone.
void Match::ActByItsRules(void (Match::*step)()) {
  const Rules rules(_world, _choices.empty() ? 0 : _choices.begin()->first);
  try {
    (this->*step)();
  } catch (const std::exception& error) {
    // Nothing would happen any more, and its players couldn't begin another one.
    CallOffAfter(error);
    throw;  // what the step has changed so far doesn't count
  }
}

int64_t Match::TimeToSee(const Turn::Actions& actions) const {
  return static_cast<int64_t>(static_cast<float>(PlayTimeOf(actions, _field)) * _world.BattlePace);
}

// --- The course

void Match::Start() {
  _started = _world.Clock.Time();
  const auto created = New<MatchUpdate_MatchCreated>();
  created->CreationTime = _created;
  created->FrameLength = FRAME_LENGTH;
  created->MatchId = LoopId;
  Send(created);
  const auto started = New<MatchUpdate_MatchStarted>();
  started->StartTime = _started;
  Send(started);
  TellWhoPlays();

  const auto units = New<PhaseAction_AddUnitsToMatch>();
  for (const auto& fighter : _field.Fighters) units->Units.push_back(fighter->Snapshot());
  Turn::Actions actions{units};
  for (size_t seat = 0; seat < Setup.Seats.size(); ++seat) {
    const auto points = New<PhaseAction_CurrentPoints>();
    points->PlayerSeatId = static_cast<int64_t>(seat);
    points->Init = true;
    actions.push_back(points);
  }
  const int64_t seen = Times().IntroPhaseLength + (Times().ShowFaceOff ? Times().FaceOffLength : 0);
  const auto length = static_cast<int64_t>(static_cast<float>(seen) * _world.BattlePace);
  Enter(MatchPhase::Intro, std::move(actions), length);
  After(length, &Match::AskForCreatures);
}

std::vector<int64_t> Match::SeatsWithoutCreature() const {
  std::vector<int64_t> seats;
  for (int64_t seat = 0; seat < std::ssize(Setup.Seats); ++seat) {
    if (!_field.OnSeat(seat) && !_field.InHand(seat).empty()) seats.push_back(seat);
  }
  return seats;
}

// Who has a choice picks the creature that comes next.
void Match::AskForCreatures() {
  if (IsAlone()) return PlayOut();
  _replacements.clear();
  const auto seats = SeatsWithoutCreature();
  const bool hasChoice = std::ranges::any_of(seats, [&](int64_t seat) {
    return !IsPlayedFor(Setup.Seats[seat].Account) && _field.InHand(seat).size() > 1;
  });
  if (!hasChoice) return StartTurn();
  const bool isFirst = _field.Turn == 0;
  const int64_t length = isFirst ? Times().HandChoicePhaseLength : Times().ReplacementPhaseLength;
  Enter(MatchPhase::ReplacementChoice, {}, length);
  After(length + CONNECTION, &Match::StartTurn);
}

std::vector<Fighter*> Match::NextCreatures() {
  std::vector<Fighter*> entering;
  for (const int64_t seat : SeatsWithoutCreature()) {
    const auto hand = _field.InHand(seat);
    const auto chosen = _replacements.find(seat);
    if (chosen != _replacements.end()) {
      entering.push_back(_field.Find(chosen->second));
    } else {
      const bool isComputer = IsPlayedFor(Setup.Seats[seat].Account);
      entering.push_back(isComputer ? Setup.Computer.ChooseReplacement(_field, hand) : hand.front());
    }
  }
  return entering;
}

void Match::StartTurn() {
  Turn::Actions entrances = _turn.Enter(NextCreatures());
  int64_t time = TimeToSee(entrances);
  Enter(MatchPhase::PreActionChoice, std::move(entrances));
  Turn::Actions effects = _turn.Begin();
  time += TimeToSee(effects);
  Enter(MatchPhase::PreTurnEffects, std::move(effects));
  // A boss who has bled to the end of his round can't be harmed before the next one.
  const Fighter* boss = _field.Boss();
  const bool canFight = SeatsWithoutCreature().empty() && !_turn.Winner() && !(boss && boss->HasEndedRound());
  After(time, canFight ? &Match::OpenChoice : &Match::GoOn);
}

void Match::OpenChoice() {
  _actions.clear();
  for (auto& [account, player] : _choices) player.HasConfirmed = false;
  const int64_t length = TimeToChoose < 0 ? Times().ActionPhaseLength : TimeToChoose;
  Enter(MatchPhase::ActionChoice, _turn.OpenChoice(), length);
  if (_field.HasBoss()) PlanForComputer();
  // Nobody waits for people whose creatures have fallen.
  After(HaveAllChosen() ? 0 : length + CONNECTION, &Match::Resolve);
}

// Who fights against a boss sees at once what he is up to. The plans of his helpers travel as well, and clients only show
// that there is one.
void Match::PlanForComputer() {
  std::vector<int64_t> seats;
  for (const Fighter* fighter : _field.OnBoard()) {
    if (HasPlayer(fighter->Account)) continue;
    _actions[fighter->Seat] = Setup.Computer.Choose(_field, *fighter);
    seats.push_back(fighter->Seat);
  }
  TellPlans(seats, 0);
}

std::vector<Choice> Match::ChoicesOfTurn() {
  std::vector<Choice> choices;
  const auto allForced = std::exchange(_forced, {});
  for (const Fighter* fighter : _field.OnBoard()) {
    const auto chosen = _actions.find(fighter->Seat);
    const auto forced = allForced.find(fighter->Seat);
    if (forced != allForced.end()) {
      choices.push_back({.What = Choice::Kind::Ability, .Unit = fighter->Id, .Ability = forced->second});
    } else if (chosen != _actions.end()) {
      choices.push_back(chosen->second);
    } else if (IsPlayedFor(fighter->Account)) {
      choices.push_back(Setup.Computer.Choose(_field, *fighter));
    }
  }
  return choices;
}

void Match::Resolve() {
  Turn::Actions actions = _turn.Play(ChoicesOfTurn());
  const int64_t time = TimeToSee(actions);
  Enter(MatchPhase::ActionResolution, std::move(actions));
  After(time, &Match::GoOn);
}

void Match::GoOn() {
  if (const auto winner = _turn.Winner()) return Finish(*winner);
  if (_field.Turn >= Times().MaxTurn) return Finish(MatchUpdate_MatchEnded::DRAW, true);
  if (IsAlone()) return PlayOut();
  Turn::Actions rounds = _turn.NextRounds();
  if (rounds.empty()) return AskForCreatures();
  const int64_t length = std::exchange(_hadRoundChange, true) ? Times().RoundChangePhaseLength
                                                              : Times().FirstRoundChangePhaseLength;
  const int64_t time = std::max(length, TimeToSee(rounds));
  Enter(MatchPhase::RoundChange, std::move(rounds), time);
  After(time, &Match::AskForCreatures);
}

// The computer plays for those who are away, too. But a duel that teaches is left for another time, when its player hasn't
// made his first move: he wouldn't learn how, once it is won.
void Match::PlayOut() {
  if (Setup.Mode == GameMode::Battle_Tuto && _chosen.empty()) return CallOff();
  _isPlayedOut = true;
  if (IsChoosing()) _turn.Play(ChoicesOfTurn());
  if (!_turn.Winner()) _turn.NextRounds();
  while (!_turn.Winner() && _field.Turn < Times().MaxTurn) {
    _replacements.clear();
    _actions.clear();
    _turn.Enter(NextCreatures());
    _turn.Begin();
    if (!_turn.Winner()) _turn.Play(ChoicesOfTurn());
    _turn.NextRounds();
  }
  const auto winner = _turn.Winner();
  Finish(winner.value_or(MatchUpdate_MatchEnded::DRAW), !winner);
}

bool Match::IsAlone() {
  const bool hasPeople = std::ranges::any_of(
      _choices, [&](const auto& player) { return bool(_world.FindSession(player.first)); });
  const int64_t now = _world.Clock.Time();
  if (hasPeople) {
    _aloneSince = 0;
  } else if (_aloneSince == 0) {
    _aloneSince = now;
  }
  return _aloneSince != 0 && now - _aloneSince >= TIME_WITHOUT_PEOPLE;
}

// Once a side has won, the others only see how.
void Match::Surrender(int32_t side) {
  if (IsOver() || _started == 0 || _turn.Winner()) return;
  _hasSurrendered = true;
  Finish(1 - side);
}

void Match::PlayOutNow() {
  if (!IsOver() && _started != 0) ActByItsRules(&Match::PlayOut);
}

void Match::Decide(int32_t winner) {
  if (!IsOver() && _started != 0) Finish(winner);
}

int32_t Match::LeadingSide() const {
  const int32_t lead = _turn.PointsOf(0) - _turn.PointsOf(1);
  return lead > 0 ? 0 : lead < 0 ? 1 : MatchUpdate_MatchEnded::DRAW;
}

void Match::TakeBack(int64_t seat) {
  _forced.erase(seat);
  _actions.erase(seat);
  const auto player = _choices.find(Setup.Seats[seat].Account);
  if (player != _choices.end()) player->second.HasConfirmed = false;
}

void Match::Finish(int32_t winner, bool isTimeOver) {
  // There is no second end that could pay the players.
  _world.States.KeepUntilSaved();
  WithdrawInvitations();
  Enter(MatchPhase::MatchEnd, {});
  const auto end = New<MatchUpdate_MatchEnded>();
  const auto match = Describe();
  end->MatchId = LoopId;
  end->EndTime = _world.Clock.Time();
  end->WinnerTeamIndex = winner;
  end->Teams = match->PlayerTeams;
  end->MatchAccounts = match->Accounts;
  end->TurnCounter = _field.Turn;
  end->TimeOutCode = isTimeOver ? 1 : 0;
  end->HasSurrender = _hasSurrendered;
  end->GameMode = match->GameMode;
  end->CampaignMissionId = match->CampaignMissionId;
  end->TournamentEventId = match->TournamentEventId;
  end->BrawlEventId = match->BrawlEventId;
  end->RaidId = match->RaidId;
  end->MatchOwnerId = match->MatchOwnerId;
  for (const auto& [seat, points] : _turn.Points) end->FinalScores.push_back({seat, points});
  for (const auto& [side, actions] : _chosen) end->ActionCounters.push_back({side, actions});
  AddFacts(*end);
  if (OnEnded) OnEnded(*this, *end);
  Send(end);
}

void Match::AddFacts(MatchUpdate_MatchEnded& end) const {
  std::map<int32_t, int64_t> strengths;  // by side
  for (const auto& fighter : _field.Fighters) {
    strengths[fighter->Side] += fighter->Species->Rarity()->GetMetascore(fighter->Creature->Level);
    const auto result = fighter->Result();
    result->UnitPositionIndexBattleEnd = _field.HasTeams() ? fighter->FieldPlace : fighter->PlaceInTeam;
    result->LastAliveTurn = fighter->IsDead() ? fighter->FallenInTurn : _field.Turn;
    end.MatchResultUnits.push_back(result);
  }
  for (const auto& [side, strength] : strengths) end.PowerScores.push_back({side, strength});
  end.UpiPvpMatchUuid = LoopId;
  end.FirstMovePlayer = _turn.FirstToAct.value_or(0);
  if (std::ranges::none_of(Setup.Seats, &MatchSetup::Seat::IsComputer)) return;
  end.AiName = NamesOf(Setup.Computer.Name)[size_t(Setup.Computer.Name)].Name;
  end.OptionalAi = Setup.IsComputerWanted;
  end.MercyAi = Setup.IsComputerEasy;
}

}  // namespace Backend
