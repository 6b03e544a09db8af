// A running match: its phases, its timers, the players' choices, and the updates that clients play back. It begins when all
// people are ready, a raid also without who doesn't come in time; then nobody stops it by saying nothing. docs/battles.md
// tells what travels.
// match_choices.cpp has what players choose, match_messages.cpp what they are told.
//
// A match doesn't outlive the server: one that has begun is played out when the server ends, and its players find the result
// when they come back. A duel that teaches is called off when its player hasn't made a move yet.
#pragma once
#include <map>
#include <memory>
#include <set>

#include "backend/battle/computer_player.h"
#include "backend/battle/turn.h"
#include "backend/framework/account.h"
#include "battle/model/match_ended.h"
#include "battle/model/match_phase_changed.h"
#include "commands/battle/match_messages.h"
#include "data/records/settings/game_mode_static_data.h"
#include "map/geo/orv_lat_lng.h"

namespace Backend {

// What a match is about and who fights in it.
struct MatchSetup {
  struct Seat {
    int64_t Account;  // 0 or below for the computer
    int32_t Side;
    std::vector<Engine::Ptr<Zal::Creature>> Deck;
    bool IsComputer = Account <= 0;  // some have accounts as people do
  };

  Zal::GameMode Mode{};
  std::vector<Seat> Seats;  // through both sides
  ComputerPlayer Computer;
  // Whether the player has wanted to fight the computer, or has an easy one after many defeats.
  bool IsComputerWanted = false, IsComputerEasy = false;
  int32_t PointsToWin = 3;
  int32_t PointsToLose = 3;
  int32_t SwapsAllowed = -1;  // no limit
  std::vector<Engine::Ptr<Zal::BrawlPerk>> Perks;
  int64_t MapObjectId = 0;                             // of the tower that the player challenges
  std::optional<Zal::OrvLatLng> Place = std::nullopt;  // of a raid
  // What belongs to the mode, such as its mission.
  Engine::Ptr<Zal::MatchData> Subject = Engine::New<Zal::MatchData>();
};

class Match : public std::enable_shared_from_this<Match> {
 public:
  Match(World& world, std::string loopId, MatchSetup setup);

  const std::string LoopId;
  const MatchSetup Setup;
  bool IsOver() const { return _phase == Zal::MatchPhase::MatchEnd; }
  // Without a result: nobody can join it to see its end.
  bool IsCalledOff() const { return _isCalledOff; }
  bool HasPlayer(int64_t account) const { return _choices.contains(account); }
  // Whoever pays the players. Called once, before they hear of the end, and may add to what they are told.
  std::function<void(Match&, Zal::MatchUpdate_MatchEnded&)> OnEnded;

  // --- The way in
  void Invite();
  Engine::Ptr<Zal::MatchData> Describe() const;
  std::vector<Engine::Ptr<Zal::GameServerMap>> SequenceIds() const;
  // How others are to see this player.
  void Introduce(Account& player, int64_t title);
  void SetReady(int64_t account);
  // Once a player has gone, and when he comes back.
  void TellWhetherThere(int64_t account, bool isThere);

  // --- Choices. They answer a code of CommandResults.
  std::string Choose(int64_t account, const Zal::ActionChoiceData& choice);
  bool HasOnBoard(int64_t account, int32_t unitId) const;
  std::string Confirm(int64_t account, int64_t sequenceId, int64_t frame);
  std::string Replace(int64_t account, int64_t sequenceId, int64_t frame, int64_t unitId);
  void Surrender(int32_t side);
  // Nobody looks on any more: the rest takes no time. Nothing happens to one that hasn't started.
  void PlayOutNow();
  // Ends it with this winner, or MatchUpdate_MatchEnded::DRAW.
  void Decide(int32_t winner);
  // The side with more points, or MatchUpdate_MatchEnded::DRAW.
  int32_t LeadingSide() const;
  bool IsChoosing() const { return _phase == Zal::MatchPhase::ActionChoice; }

  // --- For developers
  // In this turn, whatever the player of the seat chooses.
  void ForceAbility(int64_t seat, int32_t ability) { _forced[seat] = ability; }
  // What the seat has chosen, or was forced to do. Its player can choose anew.
  void TakeBack(int64_t seat);
  // In milliseconds, from the next turn on; below 0 as long as the mode says.
  int64_t TimeToChoose = -1;

  Battlefield& Field() { return _field; }
  const Battlefield& Field() const { return _field; }
  const Turn& Score() const { return _turn; }
  int64_t Started() const { return _started; }  // 0 before

 private:
  static constexpr int64_t FRAME_LENGTH = 100;  // milliseconds

  struct Player {
    bool IsReady = false;
    bool HasConfirmed = false;
    bool IsAway = false;
    int64_t NextSequenceId = 0;
    int32_t Swaps = 0;
  };

  // --- The course
  void StartWithWhoIsReady();
  void Start();
  void AskForCreatures();
  void StartTurn();
  void OpenChoice();
  void Resolve();
  void GoOn();
  void PlayOut();
  void Finish(int32_t winner, bool isTimeOver = false);
  void Enter(Zal::MatchPhase phase, Turn::Actions actions, int64_t length = 0);
  void After(int64_t milliseconds, void (Match::*next)());
  // Without a result.
  void CallOff();
  void CallOffAfter(const std::exception& error);
  void WithdrawInvitations() const;
  void ActByItsRules(void (Match::*step)());
  // How long clients take to show all this.
  int64_t TimeToSee(const Turn::Actions& actions) const;
  void Send(const Engine::Ptr<Zal::MatchUpdate>& update);
  // For now only: no part of what everybody plays back.
  void SendAside(const Engine::Ptr<Zal::MatchUpdate>& update);

  void TellWhoPlays();
  std::vector<int64_t> SeatsWithoutCreature() const;
  // Chosen by the players, or for them.
  std::vector<Fighter*> NextCreatures();
  std::vector<Choice> ChoicesOfTurn();
  // What became of each creature, and what only analytics want to know of the end.
  void AddFacts(Zal::MatchUpdate_MatchEnded& end) const;
  std::string Check(const Player& player, int64_t sequenceId, int64_t frame, Zal::MatchPhase phase) const;
  void PlanForComputer();
  void TellPlans(const std::vector<int64_t>& seats, int32_t side);
  std::vector<Engine::Ptr<Zal::SpeedValueCause>> SpeedsFor(int32_t side);
  std::optional<Choice> Read(int64_t account, const Zal::ActionChoiceData& choice) const;
  // By the computer: also for people who have left, as long as somebody else is there or once the match is played out.
  bool IsPlayedFor(int64_t account) const;
  bool HaveAllChosen() const;
  bool HaveAllReplaced() const;
  // Nobody waits for a choice that nobody will make.
  void EndChoiceIfMade();
  bool IsAlone();
  int64_t Frame() const;
  const Zal::GameModeStaticData& Times() const { return *_times; }

  World& _world;
  Engine::Ptr<Zal::GameModeStaticData> _times;
  Battlefield _field;
  Turn _turn;
  std::vector<Engine::Ptr<Zal::MatchAccount>> _accounts;  // of everybody, also of the computer
  std::map<int64_t, Player> _choices;                     // of people, by account
  std::map<int64_t, Choice> _actions;                     // by seat
  std::map<int32_t, int64_t> _chosen;                     // how many actions people have chosen, by side
  std::map<int64_t, int32_t> _replacements;               // units, by seat
  std::map<int64_t, int32_t> _forced;                     // abilities, by seat
  Zal::MatchPhase _phase = Zal::MatchPhase::StartMatch;
  int64_t _phaseEnd = 0;
  int64_t _phaseFrame = 0;  // in which it began
  int64_t _created = 0;
  int64_t _started = 0;
  int64_t _aloneSince = 0;
  bool _hasSurrendered = false;
  bool _isPlayedOut = false;
  bool _hadRoundChange = false;
  bool _isCalledOff = false;
  int64_t _step = 0;  // what was planned for an earlier one is off
  std::vector<Engine::Ptr<Zal::MatchUpdate>> _updates;
};

}  // namespace Backend
