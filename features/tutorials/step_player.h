// Plays the steps of tutorials. Records can't see screens: the folder that can play a kind of step, or answer a condition,
// says so in its setup.cpp. Steps are routines, so that whoever stops one ends all that it has begun: let what a step
// changes for its own time be put right by a destructor. Main thread only.
//
//   DefineTutorialStep<GoToRadar>(world, &Go);                  // Routine Go(Ptr<GoToRadar> step), or void
//   DefineTutorialCondition<HasPlayedDrone>(world, &HasPlayed);   // bool HasPlayed(const HasPlayedDrone&), or Task<bool>
//
//   co_await PlayTutorialStep(link);                            // an empty link has nothing to play
#pragma once
#include <functional>
#include <map>
#include <set>
#include <typeindex>

#include "data/records/tutorials/conditions.h"
#include "data/records/tutorials/tutorial_step.h"
#include "engine/scene/routine.h"
#include "engine/scene/world.h"

namespace Zal {

// Throw InvalidOperation for what the data or the game don't have.
Engine::Routine PlayTutorialStep(DataLink<FTUEStep> link);
Engine::Task<bool> IsTrue(const DataLink<Condition>& link);

struct TutorialKinds {
  std::map<std::type_index, std::function<Engine::Routine(const Ptr<FTUEStep>&)>> Steps;
  std::set<std::type_index> AtOnce;  // steps for which nobody waits
  std::map<std::type_index, std::function<Engine::Task<bool>(const Ptr<Condition>&)>> Conditions;
};

Engine::Routine PlayAtOnce(std::function<void()> action);
// Those that are made of others.
void DefineComposedSteps(Engine::World& world);

template <class Step, class Play>
void DefineTutorialStep(Engine::World& world, Play play) {
  constexpr bool IS_AT_ONCE = std::is_void_v<decltype(play(Ptr<Step>()))>;
  if (IS_AT_ONCE) world.Get<TutorialKinds>().AtOnce.insert(typeid(Step));
  world.Get<TutorialKinds>().Steps[typeid(Step)] = [play](const Ptr<FTUEStep>& step) -> Engine::Routine {
    const Ptr<Step> own = step.As<Step>();
    if constexpr (IS_AT_ONCE)
      return PlayAtOnce([play, own] { play(own); });
    else
      return play(own);
  };
}

template <class Asked, class Answer>
void DefineTutorialCondition(Engine::World& world, Answer answer) {
  world.Get<TutorialKinds>().Conditions[typeid(Asked)] = [answer](const Ptr<Condition>& condition) {
    const Ptr<Asked> own = condition.As<Asked>();
    if constexpr (std::is_same_v<decltype(answer(*own)), bool>)
      return Engine::Task<bool>::Done(answer(*own));
    else
      return answer(*own);
  };
}

}  // namespace Zal
