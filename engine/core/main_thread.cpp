#include "engine/core/main_thread.h"

#include <atomic>
#include <thread>

namespace Engine {

namespace {
std::atomic<std::thread::id> Adopted;
}

bool IsMainThread() {
  const std::thread::id main = Adopted.load(std::memory_order_relaxed);
  return main == std::thread::id() || main == std::this_thread::get_id();
}

void AdoptMainThread() { Adopted = std::this_thread::get_id(); }

}  // namespace Engine
