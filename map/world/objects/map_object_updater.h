// Does the periodic work of all objects on the map, four times a second, spread over several frames where there is
// much of it. Main thread only.
#pragma once
#include <functional>
#include <vector>

#include "engine/scene/component.h"

namespace Zal {

class MapObjectUpdater : public Engine::Component {
 public:
  using Action = std::function<void()>;

  void Describe(Engine::Fields& fields) override {
    fields("_updateInterval", _updateInterval);
    fields("_updatePerFrame", _updatePerFrame);
  }

  // The owner, mostly a component, tells the action apart; one that registers twice is served twice. Without an updater
  // nothing happens.
  static void Register(const void* owner, Action action);
  static void Unregister(const void* owner);

  // After each round of all actions.
  static inline Engine::Event<> InternalPostUpdate;

 private:
  struct Registered {
    const void* Owner;
    Action Run;
  };

  void OnCreated() override;
  void OnFrame() override;
  void RunSome();

  static inline Engine::Ref<MapObjectUpdater> _instance;

  float _updateInterval = 0.25f;  // seconds from the start of a round to that of the next
  int32_t _updatePerFrame = 250;
  float _passedTime = 0;
  bool _isUpdating = false;
  size_t _actionIndex = 0;
  std::vector<Registered> _actions;
};

}  // namespace Zal
