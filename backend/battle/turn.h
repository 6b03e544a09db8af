// Plays the turns of a battle: who acts when, and what follows from it. Each operation does what belongs to one phase and
// answers the actions that clients are to see when they enter it (docs/battles.md).
#pragma once
#include <array>
#include <limits>
#include <map>
#include <optional>
#include <set>

#include "backend/battle/reactions.h"
#include "battle/model/phase_actions.h"

namespace Backend {

// What a player wants a creature to do.
struct Choice {
  enum class Kind { Nothing, Ability, Swap, Switch };
  Kind What = Kind::Nothing;
  int32_t Unit = 0;
  int32_t Ability = 0;
  int32_t Other = 0;  // the unit that comes, or with which it changes places
};

class Turn {
 public:
  using Actions = std::vector<Engine::Ptr<Zal::PhaseAction>>;

  explicit Turn(Battlefield& field) : _field(field) {}

  std::map<int64_t, int32_t> Points;  // by seat: a fallen creature is one for the other side
  int32_t PointsOf(int32_t side) const;
  // By side. Nobody wins by points where there is a boss.
  std::array<int32_t, 2> PointsToWin{std::numeric_limits<int32_t>::max(),
                                     std::numeric_limits<int32_t>::max()};
  // A side, or MatchUpdate_MatchEnded::DRAW when both are beaten at once; none while the battle goes on.
  // Once there is one, who has lost uses no ability any more.
  std::optional<int32_t> Winner() const;
  std::optional<int64_t> FirstToAct;  // the account whose creature began the battle

  // --- The phases of a turn
  // These come to the board. Only who is swapped in makes an entrance with an ability.
  Actions Enter(const std::vector<Fighter*>& entering);
  // Wounds bleed, effects that are over end, and the cooldowns are told.
  Actions Begin();
  // The order of speed, and what each ability would do.
  Actions OpenChoice();
  // Creatures without a choice use their first ability.
  Actions Play(const std::vector<Choice>& choices);
  // The order in which creatures would act if these were all choices.
  std::vector<Engine::Ptr<Zal::SpeedValueCause>> SpeedsWith(const std::vector<Choice>& choices) {
    return SpeedsOf(Order(choices));
  }
  // Of a boss whose round is over, and of his helpers, who stand up again; nothing when there is none.
  Actions NextRounds();

 private:
  struct Act {
    Fighter* Who;
    const Choice* What;
    Zal::ActionPriority Priority;
    int64_t Rank = 0;  // the higher one acts earlier
  };
  using Trigger = Zal::PassiveAbilityTriggerData;

  std::vector<Act> Order(const std::vector<Choice>& choices);
  static std::vector<Engine::Ptr<Zal::SpeedValueCause>> SpeedsOf(std::vector<Act> order);
  void TellSpeeds(const std::vector<Act>& order, int64_t Zal::BattleConfiguration::* delay);
  void Swap(const Choice& choice);
  void Replace(Fighter& leaving, Fighter& coming);
  void Switch(const Choice& choice);
  void UseAbility(Fighter& actor, int32_t index);
  void LoseAction(Fighter& actor);
  void TellFallen(const Fighter& actor);
  void TellResult(const Engine::Ptr<Zal::AbilityResult>& result);
  void Answer(Fighter& actor, AbilityUse& use);
  void React(Trigger::EvaluatingTimeType time, const Happening& happening = {});
  void Bleed(Fighter& fighter);
  void CountDown(Fighter& fighter, const std::function<bool(const ActiveEffect&)>& isDue);
  void EndEffectsOf(const Fighter& gone);
  void TellEffects(const Fighter& fighter, const Engine::Ptr<Zal::BattleEffect>& changed);
  void CountFallen(int64_t seatOfWinner);
  void ApplyPassives(Fighter& fighter);
  void AddPerks(Fighter& fighter);
  ActiveEffect* AddPassive(Fighter& fighter, const Zal::DataLink<Zal::PassiveStaticData>& link);

  template <class T>
  Engine::Ptr<T> Tell() {
    const auto action = Engine::New<T>();
    _actions.push_back(action);
    return action;
  }
  Actions Done() { return std::exchange(_actions, {}); }

  Battlefield& _field;
  Actions _actions;
  std::set<int32_t> _counted;                            // the fallen units
  std::set<std::pair<int32_t, std::string>> _reactions;  // of this turn: each passive once
  std::map<int32_t, double> _luck;                       // of this turn: who comes first among equals
  std::vector<int64_t> _bereaved;                        // seats that lost a creature since the last choice
};

}  // namespace Backend
