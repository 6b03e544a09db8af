// The end of a routine as a task. The other way round needs nothing: routines await tasks.
#pragma once
#include <functional>

#include "engine/core/ptr.h"
#include "engine/scene/routine.h"

namespace Orvex {

// Where a routine leaves its outcome.
template <class T = void>
struct TaskResult {
  std::exception_ptr Error;
  T Result{};
};
template <>
struct TaskResult<void> {
  std::exception_ptr Error;
};

// Hands a routine to whoever runs it: the world's routines, or a component that ends it with its object.
using RoutineStarter = std::function<void(Engine::Routine)>;

// The task ends when the routine does, fails when it throws, and is cancelled when it is stopped.
Engine::Task<> StartAsTask(const RoutineStarter& starter, Engine::Routine routine);

// The same with the outcome that the routine has left in its result.
template <class T>
Engine::Task<T> StartAsTask(RoutineStarter starter, Engine::Routine routine,
                            Engine::Ptr<TaskResult<T>> result) {
  co_await StartAsTask(starter, std::move(routine));
  if (result->Error) std::rethrow_exception(result->Error);
  if constexpr (!std::is_void_v<T>) co_return std::move(result->Result);
}

}  // namespace Orvex
