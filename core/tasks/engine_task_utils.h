// Waits for things of the loaded scenes that may not exist yet: looks at once, then once per frame. Main
// thread only.
//
//   const Ref<MapCreator> creator = co_await EngineTaskUtils::FindScript<MapCreator>();
#pragma once
#include <string>
#include <vector>

#include "engine/scene/world.h"
#include "engine/tasks/background.h"

namespace Zal {

class EngineTaskUtils {
  using Object = Engine::Ref<Engine::SceneObject>;
  using Token = Engine::CancellationToken;

 public:
  // --- The first active object of this name, or at this slash-separated path. Cancelled with the token.
  static Engine::Task<Object> FindObject(std::string objectName) {
    return FindObject(Token(), std::move(objectName));
  }
  static Engine::Task<Object> FindObject(Token token, std::string objectName);
  // Also cancelled after some milliseconds.
  static Engine::Task<Object> FindObjectWithDelay(Token token, std::string objectName, int32_t milliseconds);
  // Ends with none after some seconds.
  static Engine::Task<Object> FindObjectWithDelay(std::string objectName, double seconds);

  // --- The first active component that is a T. Cancelled with the token.
  template <class T>
  static Engine::Task<Engine::Ref<T>> FindScript(Token token = {}) {
    return FindScript<T>(std::move(token), NEVER);
  }
  // Also cancelled after some milliseconds.
  template <class T>
  static Engine::Task<Engine::Ref<T>> FindScriptWithDelay(Token token, int32_t milliseconds) {
    return FindScript<T>(std::move(token), After(milliseconds));
  }

 private:
  static constexpr double NEVER = 1e300;

  static double Now() { return Engine::World::Current().Clock.UnscaledTime(); }
  static double After(int32_t milliseconds) { return Now() + milliseconds / 1000.0; }
  static Engine::SwitchTo NextTurn() { return Engine::SwitchTo(Engine::World::Current().MainThread); }
  static void ThrowIfOver(const Token& token, double deadline) {
    token.ThrowIfCancelled();
    if (Now() >= deadline) throw Engine::Cancelled();
  }

  static Engine::Task<Object> FindObject(Token token, std::string objectName, double deadline);
  template <class T>
  static Engine::Task<Engine::Ref<T>> FindScript(Token token, double deadline) {
    while (true) {
      if (const Engine::Ref<T> found = Engine::World::Current().Find<T>()) co_return found;
      ThrowIfOver(token, deadline);
      co_await NextTurn();
    }
  }
};

}  // namespace Zal
