// Lets routines wait for a future, and whatever else takes tasks.
#pragma once
#include "engine/tasks/task.h"
#include "sdk/futures/future.h"

namespace Kestova {

template <class T>
Engine::Task<T> ToAsync(IFuture<T> future) {
  co_return co_await future;
}

}  // namespace Kestova
