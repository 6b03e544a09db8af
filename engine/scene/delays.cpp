#include "engine/scene/delays.h"

#include <algorithm>

#include "engine/scene/world.h"

namespace Engine {

Task<> Delays::Start(double seconds, const CancellationToken& token) {
  Running running{_world.Clock.UnscaledTime() + seconds, {}, {}};
  Task<> task = running.Done.GetTask();
  running.Cancels = token.WhenCancelled([done = running.Done] { done.SetCancelled(); });
  std::lock_guard lock(_lock);
  _running.push_back(std::move(running));
  return task;
}

void Delays::EndThoseDue() {
  std::vector<Running> due;
  {
    std::lock_guard lock(_lock);
    const double now = _world.Clock.UnscaledTime();
    const auto isWaiting = [&](const Running& running) {
      return running.Due > now && !running.Done.GetTask().IsDone();
    };
    const auto ended = std::stable_partition(_running.begin(), _running.end(), isWaiting);
    due.assign(std::make_move_iterator(ended), std::make_move_iterator(_running.end()));
    _running.erase(ended, _running.end());
  }
  std::stable_sort(due.begin(), due.end(), [](const Running& a, const Running& b) { return a.Due < b.Due; });
  for (const Running& running : due) running.Done.SetResult();
}

Task<> Delay(double seconds, CancellationToken token) {
  return World::Current().Get<Delays>().Start(seconds, token);
}

}  // namespace Engine
