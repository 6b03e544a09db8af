#include "sdk/futures/executor.h"

#include "engine/scene/delays.h"
#include "engine/scene/world.h"

namespace Kestova {

void EngineExecutor::RunInUpdate(std::function<void()> action) { _world.MainThread.Post(std::move(action)); }

void EngineExecutor::RunAfter(int64_t delayMs, std::function<void()> action) {
  _world.Get<Engine::Delays>().Start(double(delayMs) / 1000, {}).WhenDone(std::move(action));
}

}  // namespace Kestova
