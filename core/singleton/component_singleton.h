// The one active component of a class in the loaded scenes, found when it is first asked for and remembered while it
// lives, active or not: class PopupManager : public ComponentSingleton<PopupManager>. Main thread only.
#pragma once
#include <typeinfo>

#include "core/logging/log_wrapper.h"
#include "engine/core/error.h"
#include "engine/scene/world.h"

namespace Zal {

// Says that there is none, or more than one.
void LogAboutInstance(const std::type_info& type, const char* complaint);

template <class T>
class ComponentSingleton : public Engine::Component {
 public:
  // Throws MissingReference when no scene has an active one; ask IsValid first where that may be.
  static T& Instance() {
    if (!_instance) [[unlikely]]
      FindTheInstance(Missing::IsReported);
    return *_instance;
  }
  static bool IsValid() {
    if (!_instance) FindTheInstance(Missing::IsExpected);
    return static_cast<bool>(_instance);
  }

 protected:
  // Releases what the component holds. Also runs for a second component of the class.
  virtual void OnShutDown() {}
  // A class that overrides this calls it, too.
  void OnDestroyed() override {
    OnShutDown();
    _instance = nullptr;
  }

 private:
  enum class Missing { IsReported, IsExpected };

  static void FindTheInstance(Missing missing) {
    if (!Engine::World::Exists() || !Engine::World::Current().IsRunning()) return;
    const auto found = Engine::World::Current().FindAll<T>();
    if (found.size() > 1) LogAboutInstance(typeid(T), "should not have multiple instances");
    if (!found.empty()) {
      _instance = found.front();
    } else if (missing == Missing::IsReported) {
      LogAboutInstance(typeid(T), "has not been found");
    }
  }

  static inline Engine::Ref<T> _instance;
};

}  // namespace Zal
