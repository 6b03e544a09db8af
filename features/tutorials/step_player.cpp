#include "features/tutorials/step_player.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/setup/setup.h"
#include "features/tutorials/ftue.h"

namespace Zal {

using Engine::Routine;
using Engine::Task;

namespace {

template <class Kinds, class Record>
auto Find(const Kinds& kinds, const Ptr<Record>& record, const std::string& guid) {
  if (!record) throw Engine::InvalidOperation("The tutorial has no \"" + guid + "\".");
  const Record& known = *record;
  const auto kind = kinds.find(typeid(known));
  if (kind == kinds.end()) throw Engine::InvalidOperation("Nobody can play \"" + guid + "\".");
  return kind->second;
}

Routine PlaySequence(Ptr<FTUEStepSequence> sequence) {
  for (const auto& step : sequence->Steps) co_await PlayTutorialStep(step);
}

// --- Steps that are played at once

struct Group {
  size_t Running = 0, Ended = 0;
  std::exception_ptr Failure;  // the first one
};

bool IsAtOnce(const DataLink<FTUEStep>& link) {
  const Ptr<FTUEStep> step = link.GetNoWarning();
  if (!step) return true;
  const FTUEStep& known = *step;
  return Engine::World::Current().Get<TutorialKinds>().AtOnce.contains(typeid(known));
}

Routine PlayInGroup(DataLink<FTUEStep> step, std::shared_ptr<Group> group) {
  try {
    co_await PlayTutorialStep(step);
  } catch (...) {
    if (!group->Failure) group->Failure = std::current_exception();
  }
  group->Running--;
  if (!IsAtOnce(step)) group->Ended++;
}

// Who doesn't wait for all of them lets the others go on, until the tutorial ends.
Routine PlayTogether(Ptr<FTUEConcurrentSteps> steps) {
  using Completion = FTUEConcurrentSteps::ConcurrentStepsCompletionType;
  const auto group = std::make_shared<Group>();
  group->Running = steps->Steps.size();
  for (const auto& step : steps->Steps) {
    FTUE::Instance().PlayBeside(PlayInGroup(step, group));
    if (group->Failure) std::rethrow_exception(group->Failure);
  }
  const bool waitsForAll = steps->CompletionType == Completion::WhenAll;
  co_await Engine::Until([&] { return group->Running == 0 || (!waitsForAll && group->Ended > 0); });
  if (waitsForAll && group->Failure) std::rethrow_exception(group->Failure);
}

// --- Steps for some players only

Routine PlayIfTrue(Ptr<FTUEConditionalStep> step) {
  for (const auto& condition : step->Conditions) {
    const bool isTrue = co_await IsTrue(condition);
    if (!isTrue) co_return;
    if (!step->MustAllConditionsBeTrue) co_await PlayTutorialStep(step->FTUEStep);
  }
  if (step->MustAllConditionsBeTrue) co_await PlayTutorialStep(step->FTUEStep);
}

Task<bool> IsFalse(const ConditionNegation& negation) {
  const bool isTrue = co_await IsTrue(negation.Condition);
  co_return !isTrue;
}

}  // namespace

Routine PlayAtOnce(std::function<void()> action) {
  action();
  co_return;
}

Routine PlayTutorialStep(DataLink<FTUEStep> link) {
  if (link.IsEmpty()) co_return;
  const Ptr<FTUEStep> step = link.GetNoWarning();
  const auto play = Find(Engine::World::Current().Get<TutorialKinds>().Steps, step, link.Guid);
  co_await play(step);
}

Task<bool> IsTrue(const DataLink<Condition>& link) {
  const Ptr<Condition> condition = link.GetNoWarning();
  return Find(Engine::World::Current().Get<TutorialKinds>().Conditions, condition, link.Guid)(condition);
}

void DefineComposedSteps(Engine::World& world) {
  DefineTutorialStep<FTUEStepSequence>(world, &PlaySequence);
  DefineTutorialStep<FTUEConcurrentSteps>(world, &PlayTogether);
  DefineTutorialStep<FTUEConditionalStep>(world, &PlayIfTrue);
  DefineTutorialCondition<ConditionNegation>(world, &IsFalse);
}

}  // namespace Zal
