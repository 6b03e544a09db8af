#include "sdk/futures/executor.h"

#include "engine/scene/delays.h"
#include "engine/scene/world.h"

namespace Kestova {

namespace {

// In the next frame that counts. Those who wait for the same one keep their order.
void RunAtCheck(Engine::World& world, int32_t framesPerCheck, std::function<void()> action) {
  if (framesPerCheck <= 1) return world.MainThread.Post(std::move(action));
  world.MainThread.Post(Engine::Work([&world, framesPerCheck, action = std::move(action)] {
    if (world.Clock.Frame() % framesPerCheck == 0) {
      action();
    } else {
      RunAtCheck(world, framesPerCheck, action);
    }
  }));
}

}  // namespace

void EngineExecutor::RunInUpdate(std::function<void()> action) {
  RunAtCheck(_world, _framesPerCheck, UnlessStopped(std::move(action)));
}

void EngineExecutor::RunAfter(int64_t delayMs, std::function<void()> action) {
  action = UnlessStopped(std::move(action));
  if (_framesPerCheck > 1) {
    action = [&world = _world, frames = _framesPerCheck, action = std::move(action)] {
      RunAtCheck(world, frames, action);
    };
  }
  _world.Get<Engine::Delays>().Start(double(delayMs) / 1000, {}).WhenDone(std::move(action));
}

std::function<void()> EngineExecutor::UnlessStopped(std::function<void()> action) const {
  return [isStopped = _isStopped, action = std::move(action)] {
    if (!*isStopped) action();
  };
}

}  // namespace Kestova
