#include "map/world/objects/map_object_updater.h"

#include <algorithm>

#include "engine/scene/world.h"

namespace Zal {

void MapObjectUpdater::Register(const void* owner, Action action) {
  if (_instance) _instance->_actions.push_back({owner, std::move(action)});
}

void MapObjectUpdater::Unregister(const void* owner) {
  if (!_instance) return;
  auto& actions = _instance->_actions;
  const auto found = std::ranges::find(actions, owner, &Registered::Owner);
  if (found == actions.end()) return;
  // Those behind it move up, and none of them is left out of the present round.
  if (size_t(found - actions.begin()) < _instance->_actionIndex) _instance->_actionIndex--;
  actions.erase(found);
}

void MapObjectUpdater::OnCreated() { _instance = *this; }

void MapObjectUpdater::OnFrame() {
  _passedTime += Engine::World::Current().Clock.Delta();
  if (!_isUpdating) {
    if (_passedTime <= _updateInterval) return;
    _passedTime = 0;
    _actionIndex = 0;
    _isUpdating = true;
  }
  RunSome();
  if (_actionIndex < _actions.size()) return;
  _isUpdating = false;
  InternalPostUpdate.Raise();
}

void MapObjectUpdater::RunSome() {
  for (int32_t done = 0; done < _updatePerFrame && _actionIndex < _actions.size(); done++) {
    // It may unregister itself, or throw: the next one is due all the same.
    const Action action = _actions[_actionIndex++].Run;
    action();
  }
}

}  // namespace Zal
