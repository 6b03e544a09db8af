#include "session/states/memory_release.h"

#include "core/device/low_memory_handler.h"

namespace Zal {

namespace {

Engine::Routine ReleaseThen(std::function<void()> goOn) {
  const auto isDone = std::make_shared<bool>(false);
  LowMemoryHandler::Instance().ReleaseResources([isDone](bool) { *isDone = true; });
  while (!*isDone) co_await Engine::NextFrame();
  co_await Engine::Seconds(0.1);
  goOn();
}

}  // namespace

Engine::RoutineHandle ReleaseMemoryFirst(Engine::Component& owner, std::function<void()> goOn) {
  if (LowMemoryHandler::IsValid() && LowMemoryHandler::Instance().IsLowMemoryDevice()) {
    return owner.Start(ReleaseThen(std::move(goOn)));
  }
  goOn();
  return {};
}

}  // namespace Zal
