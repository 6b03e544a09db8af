#include "sdk/futures/executor.h"

#include "engine/scene/delays.h"
#include "engine/scene/world.h"

namespace Kestova {

void EngineExecutor::RunInUpdate(std::function<void()> action) {
  _world.MainThread.Post(UnlessStopped(std::move(action)));
}

void EngineExecutor::RunAfter(int64_t delayMs, std::function<void()> action) {
  _world.Get<Engine::Delays>().Start(double(delayMs) / 1000, {}).WhenDone(UnlessStopped(std::move(action)));
}

std::function<void()> EngineExecutor::UnlessStopped(std::function<void()> action) const {
  return [isStopped = _isStopped, action = std::move(action)] {
    if (!*isStopped) action();
  };
}

}  // namespace Kestova
