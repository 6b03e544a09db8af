#include "creatures/figure/figure_states.h"

#include "engine/animation/animator.h"
#include "engine/core/log.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

using Engine::Animator;
using Engine::AnimatorController;

constexpr const char* FILES[] = {"Walks", "Stands", "Flies", "Crawls"};

struct State {
  const char* Name;
  const char* Motion;
  const char* Next = "";
};

// The first one is where each creature begins.
constexpr State STATES[] = {
    // Anywhere
    {"Idle", "Idle"},
    {"Walk", "Walk"},
    {"Run", "Run"},
    // In battle
    {"Creation", "Idle"},
    {"Spawn", "Appear", "Idle"},
    {"RaidMinionSpawn", "Appear", "Idle"},
    {"RaidPlayerSpawn", "Appear", "Idle"},
    {"SwapIn", "Appear", "Idle"},
    {"SIAbility_Switch", "Appear", "Idle"},
    {"Reinforcement", "Appear", "Idle"},
    {"SwapOut", "Leave", "Idle"},
    {"NextRound", "Roar", "Idle"},
    {"ChargeUp", "ChargeUp"},
    {"Stun", "Stun"},
    {"HitReactLeft", "HitLeft", "Idle"},
    {"HitReactRight", "HitRight", "Idle"},
    {"Death", "Fall", "DeathIdle"},
    {"DeathIdle", "Lie"},
    {"Victory", "Rejoice", "Victory"},
    {"Death_SlowMo_In", "Stagger", "Death_SlowMo"},
    {"Death_SlowMo", "Fall", "Death_SlowMo_Out"},
    {"Death_SlowMo_Out", "Settle", "DeathIdle_SlowMo"},
    {"DeathIdle_SlowMo", "Lie"},
    {"Victory_SlowMo_In", "Roar", "Victory_SlowMo"},
    {"Victory_SlowMo", "Rejoice", "Victory_SlowMo_Out"},
    {"Victory_SlowMo_Out", "Rejoice", "VictoryIdle_SlowMo"},
    {"VictoryIdle_SlowMo", "Idle"},
    // On the map and before the drone
    {"Reveal", "Appear", "Idle"},
    {"UnReveal", "Leave"},
    {"Runaway", "Run"},
    {"HitReact", "HitLeft", "Run"},
    // In the laboratory
    {"Interaction", "Greet", "Idle"},
    {"LevelUp", "Rejoice", "Idle"},
    {"Fusion_IdleHologram", "Idle"},
    // In a sanctuary
    {"Sanc_Eat", "Eat", "Idle"},
    {"Sanc_Play", "Frolic", "Idle"},
};

// What happens to the skin meanwhile.
constexpr State SKIN_STATES[] = {
    {"Mat_Dissolve_Hide", "Dissolve"},
    {"Mat_Dissolve_Hide_Default", "Dissolve"},
    {"Mat_Dissolve_Hide_Short", "DissolveSoon"},
    {"Mat_Dissolve_Hide_Instant", "Hidden"},
    {"Mat_Dissolve_Show", "Gather"},
    {"Mat_Dissolve_Show_Short", "GatherSoon"},
    {"Mat_Dissolve_Show_Instant", "Shown"},
    {"Dissolve", "Dissolve"},
    {"Mat_Dissolve", "Gather"},
    {"Mat_Dissolve_Skin_In", "DissolveSoon"},
    {"Mat_Dissolve_Skin_Out", "GatherSoon"},
    {"Mat_Reveal", "Gather"},
    {"Mat_Reveal_Invisible", "Hidden"},
    {"Mat_LevelUp", "Shine"},
    {"Mat_Holo_Appear", "GatherHologram"},
    {"Mat_Holo_Dissolve", "DissolveHologram"},
    {"Mat_Holo_Shutdown", "DissolveHologram"},
};

// An ability's blow falls when its state ends, and the creature returns in the state with "Out".
struct Ability {
  int Index;  // as battles count them
  const char* Name;
  const char* Motion;
  bool HasRounds = true;  // has a state of its own for each round of a boss
};
constexpr Ability ABILITIES[] = {
    {0, "Ability00", "Strike"},
    {1, "Ability01", "Slam"},
    {2, "Ability02", "Roar"},
    {3, "Ability03", "Sweep"},
    {11, "AbilityCounterAttack", "Strike"},
    {21, "SIAbility", "Slam", false},
    {31, "AbilityOnEscape", "Strike", false},
    {41, "AbilityReactivePassive01", "Roar"},
    {42, "AbilityReactivePassive02", "Sweep"},
};
constexpr int LAST_ROUND = 4;

std::string InRound(const Ability& ability, int round) {
  return ability.HasRounds && round > 1
             ? "R" + std::to_string(std::min(round, LAST_ROUND)) + "_" + ability.Name
             : ability.Name;
}

std::string ChooseAbility(const Animator& animator) {
  const int index = animator.GetInteger("AbilityIndex"), round = animator.GetInteger("Round");
  for (const Ability& ability : ABILITIES) {
    if (ability.Index == index) return InRound(ability, round);
  }
  // Species may have more passives than there are ways to show them.
  return InRound(index > ABILITIES[0].Index ? std::end(ABILITIES)[-1] : ABILITIES[0], round);
}

std::string ChooseGait(const Animator& animator) {
  const float speed = animator.GetFloat("JogMultiplier");
  return speed > 0.45f ? "Run" : speed > 0 ? "Walk" : "Idle";
}

class StateMaker {
 public:
  explicit StateMaker(const Engine::Folder& package, const char* posture) {
    for (const char* file : {"All", posture}) {
      const std::string path = "motions/" + std::string(file) + ".txt";
      if (const auto text = package.ReadIfThere(path)) ReadMotions(*text, path, _motions);
    }
  }

  Engine::Ptr<AnimatorController> Make() {
    for (const State& state : STATES) Add(state.Name, state.Motion).Then(state.Next);
    for (const Ability& ability : ABILITIES) {
      for (int round = 1; round <= (ability.HasRounds ? LAST_ROUND : 1); round++) {
        const std::string name = InRound(ability, round);
        Add(name, ability.Motion).Then(name + "Out");
        Add(name + "Out", ability.Motion + std::string("Out")).Then("Idle");
      }
    }
    for (const State& state : SKIN_STATES) Add(state.Name, state.Motion).OnLayer(1);
    _states->OnTrigger("Ability", &ChooseAbility);
    _states->OnTrigger("Death_SlowMo", "Death_SlowMo_In");
    _states->OnTrigger("Victory_SlowMo", "Victory_SlowMo_In");
    _states->OnTrigger("SwapIn", [](const Animator& animator) {
      return animator.GetInteger("HasSIAbility") == 1 ? "SIAbility_Switch" : "SwapIn";
    });
    _states->OnChange("JogMultiplier", &ChooseGait);
    return _states;
  }

 private:
  Engine::AnimationState& Add(const std::string& name, const std::string& motion) {
    Engine::AnimationState& state = _states->State(name);
    const auto found = _motions.find(motion);
    if (found != _motions.end()) return state.Moving(found->second);
    Engine::LogError("Zal.Creatures", "Nothing says how creatures move in \"" + motion + "\".");
    state.Length = 1;
    return state;
  }

  Engine::Motions _motions;
  Engine::Ptr<AnimatorController> _states = Engine::New<AnimatorController>();
};

}  // namespace

const Engine::Ptr<AnimatorController>& FigureStates::Of(Posture posture) {
  Engine::Ptr<AnimatorController>& states = _known[int(posture)];
  const Engine::Folder& package = Engine::World::Current().Get<Engine::Directories>().Package;
  if (!states) states = StateMaker(package, FILES[int(posture)]).Make();
  return states;
}

}  // namespace Zal
