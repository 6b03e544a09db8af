#include "backend/battle/match.h"

#include <algorithm>

#include "backend/alliances/alliance.h"
#include "backend/alliances/championship.h"
#include "backend/battle/play_time.h"
#include "backend/companions/companions.h"
#include "backend/framework/rules.h"
#include "backend/messages/reliable_messages.h"
#include "backend/names/gamer_name.h"
#include "battle/model/match_updates.h"
#include "commands/framework/command_ids.h"
#include "commands/tournaments/seasonal_messages.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/core/log.h"

namespace Backend {

using namespace Zal;

namespace {

constexpr int64_t FRAME_LENGTH = 100;            // milliseconds
constexpr int64_t TIME_TO_GET_READY = 30'000;    // before the match is called off
constexpr int64_t TIME_WITHOUT_PEOPLE = 60'000;  // before it ends
constexpr int64_t CONNECTION = 500;              // that a choice takes to arrive
constexpr int64_t CLOCK_DIFFERENCE = 1000;       // of a client, at most

// The player says when his turn is planned.
bool IsConfirmed(GameMode mode) {
  return mode == GameMode::Brawl || mode == GameMode::TourRaid || mode == GameMode::IOT_BOSS_BATTLE;
}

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

// The computer's players are called like people, except where the creatures alone matter.
std::string NameOfComputer(World& world, GameMode mode, int64_t account) {
  if (IsCompanion(account)) return NameOfCompanion(account);
  const bool isPlayer = mode == GameMode::Pvp_Legacy || mode == GameMode::Seasonal ||
                        mode == GameMode::Tournament || mode == GameMode::Brawl;
  return isPlayer ? NameOfCompanion(FIRST_COMPANION + world.Random.Next(0, COMPANION_COUNT)) : "";
}

// What the player's alliance has reached in the running championship, to which tournaments bring points.
std::optional<GetGuildTotalScoreForFaceOff_Response> AllianceScoreOf(World& world, GameMode mode,
                                                                     const MatchAccount& account) {
  const auto championship =
      mode == GameMode::Tournament && account.PlayerGuildId > 0 ? RunningChampionship(world) : nullptr;
  if (!championship) return std::nullopt;
  GetGuildTotalScoreForFaceOff_Response score;
  score.Result = CommandResults::OK;
  score.AccountId = account.AccountId;
  score.TotalScore = PointsOf(world, championship->CurrentLeaderboardId, account.PlayerGuildId).Total();
  return score;
}

Ptr<MatchUpdate_PlayerConnected> Introduction(const MatchAccount& account) {
  const auto connected = New<MatchUpdate_PlayerConnected>();
  connected->ConnectedAccountId = account.AccountId;
  connected->PlayerProfileName = account.PlayerProfileName;
  connected->PlayerIconId = account.PlayerGamerIcon;
  connected->PlayerTitle = account.PlayerTitle;
  connected->PlayerGuildId = account.PlayerGuildId;
  connected->PlayerGuildAlias = account.PlayerGuildAlias;
  return connected;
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
    if (std::ranges::find(_accounts, taken.Account, &MatchAccount::AccountId) != _accounts.end()) continue;
    _accounts.push_back(New<MatchAccount>());
    _accounts.back()->AccountId = taken.Account;
    if (taken.IsComputer)
      _accounts.back()->PlayerProfileName = NameOfComputer(world, Setup.Mode, taken.Account);
  }
}

// --- The way in

void Match::Invite() {
  JoinMatchRequest_Response invitation;
  invitation.MatchLoopUUID = LoopId;
  for (const auto& [account, _] : _choices) {
    if (const auto player = _world.FindAccount(account)) PushReliably(*player, invitation);
  }
  _world.Clock.After(Orvex::TimeSpan::FromMilliseconds(TIME_TO_GET_READY), [weak = weak_from_this()] {
    const auto match = weak.lock();
    if (match && match->_started == 0 && !match->IsOver()) match->CallOff();
  });
}

void Match::CallOff() {
  _phase = MatchPhase::MatchEnd;
  _isCalledOff = true;
  MatchCreationCanceled_Response canceled;
  canceled.MatchId = LoopId;
  for (const auto& [account, _] : _choices) {
    const auto player = _world.FindAccount(account);
    if (!player) continue;
    ForgetReliableMessages(*player, CommandIds::JOIN_MATCH_REQUEST);  // of somebody who was away
    PushReliably(*player, canceled);
  }
}

Ptr<MatchData> Match::Describe() const {
  const auto match = New<MatchData>(*Setup.Subject);
  match->GameMode = Setup.Mode == GameMode::Brawl ? "brawl" : GameModeToString(Setup.Mode);
  match->BattleTimerMode = "dtm";
  match->MatchCreationTime = _created;
  match->StartTime = _started;
  match->FrameLength = FRAME_LENGTH;
  match->Phase = _phase;
  match->PlayerTeams = {New<MatchTeam>(), New<MatchTeam>()};
  match->PlayerTeams[1]->TeamIndex = 1;
  for (size_t seat = 0; seat < Setup.Seats.size(); ++seat) {
    const MatchSetup::Seat& taken = Setup.Seats[seat];
    const auto player = New<MatchPlayer>();
    player->AccountId = taken.Account;
    player->SeatId = static_cast<int64_t>(seat);
    player->Deck = taken.Deck;
    const auto points = _turn.Points.find(player->SeatId);
    player->Points = points == _turn.Points.end() ? 0 : points->second;
    match->PlayerTeams[taken.Side]->Players.push_back(player);
  }
  match->Accounts = _accounts;
  if (_started == 0) return match;
  for (const auto& fighter : _field.Fighters) match->Units.push_back(fighter->Snapshot());
  match->Match_Update = _updates;
  return match;
}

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

void Match::Introduce(Account& player, int64_t title) {
  const auto account = std::ranges::find(_accounts, player.Id, &MatchAccount::AccountId);
  if (account == _accounts.end()) return;
  const GamerInfo info = GamerInfoOf(player);
  (*account)->PlayerProfileName = info.GamerId;
  (*account)->PlayerGamerIcon = info.IconId;
  (*account)->PlayerTitle = static_cast<int32_t>(title);
  if (const Alliance* const alliance = AllianceOf(player))
    (*account)->PlayerGuildId = alliance->Id, (*account)->PlayerGuildAlias = alliance->Name.Text;
}

void Match::SetReady(int64_t account) {
  const bool isNew = !std::exchange(_choices.at(account).IsReady, true);
  if (_started != 0 || IsOver()) return;
  const auto ready = New<MatchUpdate_PlayerReady>();
  ready->AccountIdReady = account;
  if (isNew) SendAside(ready);
  if (std::ranges::all_of(_choices, [](const auto& player) { return player.second.IsReady; }))
    ActByItsRules(&Match::Start);
}

// --- Updates

int64_t Match::Frame() const { return _started == 0 ? 0 : (_world.Clock.Time() - _started) / FRAME_LENGTH; }

void Match::Send(const Ptr<MatchUpdate>& update) {
  update->UpdateID = std::ssize(_updates) + 1;
  update->FrameNumber = std::max(static_cast<int32_t>(Frame()), 1);  // 0 is none to clients
  update->BattleTimer = std::max<int64_t>(_phaseEnd - _world.Clock.Time(), 0);
  _updates.push_back(update);
  MatchUpdate_Response message;
  message.Updates = {update};
  for (const auto& [account, _] : _choices) {
    const auto player = _world.FindAccount(account);
    if (!player) continue;
    update->AccountId = account;
    PushReliably(*player, message);
  }
}

void Match::SendAside(const Ptr<MatchUpdate>& update) {
  update->UpdateID = MatchUpdate::OUT_OF_ORDER;
  update->FrameNumber = std::max(static_cast<int32_t>(Frame()), 1);
  update->BattleTimer = std::max<int64_t>(_phaseEnd - _world.Clock.Time(), 0);
  MatchUpdate_Response message;
  message.Updates = {update};
  for (const auto& [account, _] : _choices) {
    const auto player = _world.FindSession(account) ? _world.FindAccount(account) : nullptr;
    if (player) PushReliably(*player, message);
  }
}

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

void Match::TellWhetherThere(int64_t account, bool isThere) {
  if (const auto choices = _choices.find(account); choices != _choices.end())
    choices->second.IsAway = !isThere;
  if (_started == 0 || IsOver()) return;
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
    Send(Introduction(*account));
    const auto score = AllianceScoreOf(_world, Setup.Mode, *account);
    for (const auto& [id, _] : _choices) {
      const auto player = score ? _world.FindAccount(id) : nullptr;
      if (player) PushReliably(*player, *score);
    }
  }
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
  After(time, SeatsWithoutCreature().empty() && !_turn.Winner() ? &Match::OpenChoice : &Match::GoOn);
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

// The computer plays for those who are away, too.
void Match::PlayOut() {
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

// --- Choices

// Its number comes first: what was accepted is so for good, also when it comes again in a later phase. A broken line
// may hold a choice back until then, too, and it isn't meant for that one.
std::string Match::Check(const Player& player, int64_t sequenceId, int64_t frame, MatchPhase phase) const {
  if (sequenceId < player.NextSequenceId) return CommandResults::SEQUENCE_ID_ALREADY_RECEIVED;
  if (sequenceId > player.NextSequenceId) return CommandResults::SEQUENCE_ID_OUT_OF_SYNC;
  const bool isLate = frame > 0 && frame + CLOCK_DIFFERENCE / FRAME_LENGTH < _phaseFrame;
  return _phase != phase || isLate ? CommandResults::INVALID : CommandResults::OK;
}

std::string Match::Choose(int64_t account, const ActionChoiceData& choice) {
  if (_started == 0) return CommandResults::MATCH_NOT_STARTED;
  if (IsOver()) return CommandResults::MATCH_ENDED;
  Player& player = _choices.at(account);
  const std::string result = Check(player, choice.Sequence_Id, choice.FrameNumber, MatchPhase::ActionChoice);
  if (result != CommandResults::OK) return result;
  const auto action = Read(account, choice);
  if (!action) return CommandResults::INVALID;
  ++player.NextSequenceId;
  if (action->What == Choice::Kind::Swap) ++player.Swaps;
  ++_chosen[Setup.Seats[choice.PlayerSeatId].Side];
  _actions[choice.PlayerSeatId] = *action;
  if (_field.HasTeams()) TellPlans({choice.PlayerSeatId}, Setup.Seats[choice.PlayerSeatId].Side);
  EndChoiceIfMade();
  return CommandResults::OK;
}

bool Match::HasOnBoard(int64_t account, int32_t unitId) const {
  const Fighter* const fighter = _field.Find(unitId);
  return fighter && fighter->Account == account && fighter->IsOnBoard();
}

// In which order all would act by what a side knows: its own plans and the boss's.
std::vector<Ptr<SpeedValueCause>> Match::SpeedsFor(int32_t side) {
  std::vector<Choice> known;
  for (const auto& [seat, choice] : _actions) {
    const Fighter* const fighter = _field.OnSeat(seat);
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
    update->AccountId = other ? other->Seat : seat;
    update->AbilityId = choice.Ability;
    update->Action = ActionOf(choice);
    message.Updates.push_back(update);
  }
  if (message.Updates.empty()) return;
  message.Updates.back().As<MatchUpdate_PlayerChoseAction>()->SpeedUnits = SpeedsFor(side);
  for (const auto& [account, _] : _choices) {
    const auto isHis = [&](const MatchSetup::Seat& seat) {
      return seat.Account == account && seat.Side == side;
    };
    const auto player = std::ranges::any_of(Setup.Seats, isHis) ? _world.FindAccount(account) : nullptr;
    if (player) PushReliably(*player, message);
  }
}

// None for what the player can't do.
std::optional<Choice> Match::Read(int64_t account, const ActionChoiceData& choice) const {
  const Fighter* fighter = _field.OnSeat(choice.PlayerSeatId);
  if (!fighter || fighter->Account != account) return std::nullopt;
  Choice action{.Unit = fighter->Id};
  if (choice.Action == ActionChoiceCommandParameters::ACTION_ABILITY) {
    action.What = Choice::Kind::Ability;
    action.Ability = static_cast<int32_t>(choice.Ability_Id);
    if (choice.Ability_Unit_Id != fighter->Id || !fighter->CanUse(action.Ability)) return std::nullopt;
    return action;
  }
  if (choice.Action == ActionChoiceCommandParameters::ACTION_END_TURN) return action;
  const Fighter* other = _field.Find(choice.Swap_To);
  if (!other || choice.Swap_From != fighter->Id || !fighter->CanLeave()) return std::nullopt;
  action.Other = other->Id;
  if (choice.Action == ActionChoiceCommandParameters::ACTION_SWAP) {
    action.What = Choice::Kind::Swap;
    const int32_t swaps = _choices.at(account).Swaps;
    const bool mayLeave = Setup.SwapsAllowed < 0 || swaps < Setup.SwapsAllowed;
    if (!mayLeave || other->Seat != fighter->Seat || !other->IsInHand() || other->IsDead())
      return std::nullopt;
    return action;
  }
  action.What = Choice::Kind::Switch;
  const bool isTeammate = other->Side == fighter->Side && other->IsOnBoard() && !other->IsDead();
  return choice.Action == ActionChoiceCommandParameters::ACTION_SWITCH && isTeammate ? std::optional(action)
                                                                                     : std::nullopt;
}

bool Match::IsPlayedFor(int64_t account) const {
  const auto player = _choices.find(account);
  if (player == _choices.end() || _isPlayedOut) return true;
  return player->second.IsAway &&
         std::ranges::any_of(_choices, [](const auto& other) { return !other.second.IsAway; });
}

bool Match::HaveAllChosen() const {
  if (IsConfirmed(Setup.Mode)) {
    return std::ranges::all_of(_choices, [&](const auto& player) {
      return player.second.HasConfirmed || IsPlayedFor(player.first);
    });
  }
  return std::ranges::all_of(_field.OnBoard(), [&](const Fighter* fighter) {
    return IsPlayedFor(fighter->Account) || _actions.contains(fighter->Seat);
  });
}

bool Match::HaveAllReplaced() const {
  return std::ranges::all_of(SeatsWithoutCreature(), [&](int64_t seat) {
    return IsPlayedFor(Setup.Seats[seat].Account) || _replacements.contains(seat);
  });
}

void Match::EndChoiceIfMade() {
  if (_phase == MatchPhase::ActionChoice && HaveAllChosen()) After(0, &Match::Resolve);
  if (_phase == MatchPhase::ReplacementChoice && HaveAllReplaced()) After(0, &Match::StartTurn);
}

std::string Match::Confirm(int64_t account, int64_t sequenceId, int64_t frame) {
  Player& player = _choices.at(account);
  const std::string result = Check(player, sequenceId, frame, MatchPhase::ActionChoice);
  if (result != CommandResults::OK) return result;
  ++player.NextSequenceId;
  player.HasConfirmed = true;
  EndChoiceIfMade();
  return result;
}

std::string Match::Replace(int64_t account, int64_t sequenceId, int64_t frame, int64_t unitId) {
  Player& player = _choices.at(account);
  const std::string result = Check(player, sequenceId, frame, MatchPhase::ReplacementChoice);
  if (result != CommandResults::OK) return result;
  const Fighter* fighter = _field.Find(unitId);
  const bool canCome = fighter && fighter->Account == account && fighter->IsInHand() && !fighter->IsDead() &&
                       !_field.OnSeat(fighter->Seat);
  if (!canCome) return CommandResults::INVALID;
  ++player.NextSequenceId;
  _replacements[fighter->Seat] = fighter->Id;
  EndChoiceIfMade();
  return result;
}

}  // namespace Backend
