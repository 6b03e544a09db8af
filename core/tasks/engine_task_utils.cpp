/*
 * Looks up an object by name in the current world, again and again with a turn of the main thread
 * in between, until it exists or the wait is over. The overloads with a token share one loop, in
 * which a cancelled token or a passed deadline ends the task as cancelled. The one that takes
 * seconds has a loop of its own and ends normally with null.
 */
#include "core/tasks/engine_task_utils.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

using Engine::Task;

Task<EngineTaskUtils::Object> EngineTaskUtils::FindObject(Token token, std::string objectName) {
  return FindObject(std::move(token), std::move(objectName), NEVER);
}

Task<EngineTaskUtils::Object> EngineTaskUtils::FindObjectWithDelay(Token token, std::string objectName,
                                                                   int32_t milliseconds) {
  return FindObject(std::move(token), std::move(objectName), After(milliseconds));
}

Task<EngineTaskUtils::Object> EngineTaskUtils::FindObject(Token token, std::string objectName,
                                                          double deadline) {
  while (true) {
    // Comes before the check of token and deadline, so an existing object is found even with a
    // cancelled token.
    if (const Object found = Engine::World::Current().FindObject(objectName)) co_return found;
    ThrowIfOver(token, deadline);
    co_await NextTurn();
  }
}

Task<EngineTaskUtils::Object> EngineTaskUtils::FindObjectWithDelay(std::string objectName, double seconds) {
  const double deadline = Now() + seconds;
  while (true) {
    if (const Object found = Engine::World::Current().FindObject(objectName)) co_return found;
    if (Now() >= deadline) break;
    co_await NextTurn();
  }
  LogWrapper::Log("FindObjectWithDelay timeout = " + objectName);
  co_return nullptr;
}

}  // namespace Zal
