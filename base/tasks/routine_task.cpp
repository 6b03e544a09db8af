#include "base/tasks/routine_task.h"

namespace Orvex {

namespace {

// Lives as long as the routine does, whichever way that ends.
struct CancelWhenAbandoned {
  const Engine::TaskSource<>& Source;
  ~CancelWhenAbandoned() {
    if (!Source.GetTask().IsDone()) Source.SetCancelled();
  }
};

Engine::Routine Report(Engine::Routine routine, Engine::TaskSource<> source) {
  const CancelWhenAbandoned guard{source};
  try {
    co_await std::move(routine);
  } catch (...) {
    source.SetFailure(std::current_exception());
    co_return;
  }
  source.SetResult();
}

}  // namespace

Engine::Task<> StartAsTask(const RoutineStarter& starter, Engine::Routine routine) {
  const Engine::TaskSource<> source;
  starter(Report(std::move(routine), source));
  return source.GetTask();
}

}  // namespace Orvex
