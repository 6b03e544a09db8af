#include "core/singleton/singleton.h"

#include <algorithm>
#include <atomic>
#include <vector>

#include "core/logging/log_wrapper.h"
#include "engine/core/error.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr int NO_THREAD = -1;
std::atomic<int> MainThread = NO_THREAD;

int ThisThread() {
  static std::atomic<int> threads = 0;
  static thread_local const int number = threads++;
  return number;
}

// In the order in which they were made.
std::vector<std::unique_ptr<SingletonBase>>& Living() {
  static std::vector<std::unique_ptr<SingletonBase>> living;
  return living;
}

auto PlaceOf(const SingletonBase* instance) {
  return std::find_if(Living().begin(), Living().end(),
                      [&](const auto& living) { return living.get() == instance; });
}

}  // namespace

void SingletonBase::CheckThread() {
  const int thread = ThisThread();
  int main = NO_THREAD;
  if (MainThread.compare_exchange_strong(main, thread)) {
    LogWrapper::LogFormat(LogGroup::All, "Singleton adopted thread {0} as main thread.", thread);
  } else if (main != thread) {
    throw Engine::InvalidOperation("This singleton operation is not valid on this thread.");
  }
}

void SingletonBase::Keep(std::unique_ptr<SingletonBase> instance) {
  Engine::World::AtEnd(&DestroyAll);
  SingletonBase& kept = *Living().emplace_back(std::move(instance));
  kept.OnInitialize();
}

void SingletonBase::End(SingletonBase& instance) {
  CheckThread();
  instance.OnShutDown();
  Drop(instance);
}

void SingletonBase::Drop(SingletonBase& instance) {
  const auto place = PlaceOf(&instance);
  if (place == Living().end()) return;
  const std::unique_ptr<SingletonBase> ended = std::move(*place);
  Living().erase(place);
  ended->Forget();
}

void SingletonBase::DestroyAll() {
  std::vector<SingletonBase*> latestFirst;
  for (const auto& living : Living()) latestFirst.insert(latestFirst.begin(), living.get());
  for (SingletonBase* ending : latestFirst) {
    if (PlaceOf(ending) == Living().end()) continue;
    try {
      ending->OnShutDown();
    } catch (...) {
      LogWrapper::LogException();
    }
    Drop(*ending);
  }
  // One that was asked for meanwhile has come to life again. It goes without ceremony, so that this ends.
  while (!Living().empty()) Drop(*Living().back());
  MainThread = NO_THREAD;
}

}  // namespace Zal
