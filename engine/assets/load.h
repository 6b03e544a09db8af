// A load that is under way: asked once a frame how far it is, or awaited as a task. The engine's own never end
// in the frame in which they began.
#pragma once
#include <memory>

#include "engine/tasks/task.h"
#include "engine/web/web_request.h"

namespace Engine {

template <class T>
class Load {
 public:
  explicit Load(const Engine::Task<T>& task, std::shared_ptr<const WebProgress> progress = nullptr)
      : _task(task), _progress(std::move(progress)) {}

  bool IsDone() const { return _task.IsDone(); }
  // Once it is done.
  const T& Result() const { return _task.Result(); }
  const Engine::Task<T>& Task() const { return _task; }

  // From 0 to 1.
  float Progress() const {
    if (IsDone()) return 1;
    const uint64_t expected = _progress ? _progress->Expected.load() : 0;
    return expected > 0 ? std::min(float(_progress->Received) / float(expected), 1.0f) : 0;
  }
  // The bytes that a download has brought so far.
  uint64_t ReceivedBytes() const { return _progress ? _progress->Received.load() : 0; }

 private:
  Engine::Task<T> _task;
  std::shared_ptr<const WebProgress> _progress;
};

}  // namespace Engine
