/*
 * Runs a cache's prune function again and again: each delayed run first orders the next one, then
 * prunes, until the destructor cancels what is pending.
 */
#include "sdk/collections/cache.h"

#include "engine/scene/world.h"

namespace Kestova {

PruneTimer::PruneTimer(Engine::Ptr<IExecutor> executor, int64_t frequencyMs, std::function<void()> prune)
    : _executor(std::move(executor)), _frequencyMs(frequencyMs), _prune(std::move(prune)) {
  // Otherwise _next stays empty, which the destructor checks for.
  if (_executor && _frequencyMs > 0) Start();
}

PruneTimer::~PruneTimer() {
  if (_next) _next->Cancel();
}

void PruneTimer::Start() {
  _next.emplace(_executor->Execute(_frequencyMs, [this] {
    Start();  // goes on whatever becomes of this time
    _prune();
  }));
}

int64_t CacheTime() { return Engine::World::Current().Clock.UnixMilliseconds(); }

}  // namespace Kestova
