// Runs work of the kit on the main thread, in a later frame, and hands back its futures. Time is the world's, which
// goes on steadily whatever happens to the date. Cancelling the future in time keeps the work from running.
#pragma once
#include <cstdint>
#include <functional>

#include "sdk/futures/future.h"

namespace Engine {
class World;
}

namespace Kestova {

class IExecutor {
 public:
  virtual ~IExecutor() = default;

  // The future has what the function returns, or the outcome of a future that it returns.
  template <class Function>
  auto Execute(Function function) {
    return Run(std::move(function), [this](std::function<void()> run) { RunInUpdate(std::move(run)); });
  }
  template <class Function>
  auto Execute(int64_t delayMs, Function function) {
    return Run(std::move(function), [&](std::function<void()> run) { RunAfter(delayMs, std::move(run)); });
  }

 protected:
  virtual void RunInUpdate(std::function<void()> action) = 0;
  virtual void RunAfter(int64_t delayMs, std::function<void()> action) = 0;

 private:
  template <class Function, class Start>
  static auto Run(Function function, const Start& start) {
    using Value = typename FutureTraits<std::decay_t<std::invoke_result_t<Function&>>>::Value;
    const ISettableFuture<Value> future;
    start([future, function = std::move(function)]() mutable { future.CompleteWith(function); });
    return IFuture<Value>(future);
  }
};

// On the frames of a world: first what is due by its time, earliest first, and then what was handed over since the last
// frame, in order. Or on every so many of them: then all in the order in which it was due or handed over.
class EngineExecutor : public IExecutor {
 public:
  explicit EngineExecutor(Engine::World& world, int32_t framesPerCheck = 1)
      : _world(world), _framesPerCheck(framesPerCheck) {}
  // Nothing that still waits runs any more.
  void Stop() { _isStopped->store(true); }

 protected:
  void RunInUpdate(std::function<void()> action) override;
  void RunAfter(int64_t delayMs, std::function<void()> action) override;

 private:
  std::function<void()> UnlessStopped(std::function<void()> action) const;

  Engine::World& _world;
  const int32_t _framesPerCheck;
  const std::shared_ptr<std::atomic<bool>> _isStopped = std::make_shared<std::atomic<bool>>(false);
};

}  // namespace Kestova
